/*
 * Drives a browser through the life of a session: signing in, reloading, signing out, expiry, and
 * a platform that can't be reached. Sessions are ended or aged directly in the platform's store,
 * behind the page's back, so the page learns of it from the answer to its next request. The tests
 * then check what the person sees, what became of the text they had typed, and how often the
 * session was renewed.
 */
import { demoPassword } from "@platform/areas/account/people.demo";
import { sessions } from "@platform/core/auth/sessions";
import type { Page, Route } from "playwright";
import { expect } from "vitest";
import type { Application } from "./helpers/application";
import { test } from "./helpers/journey";
import { openEspace, signInByForm } from "./helpers/people";
import { field, press } from "./helpers/steps";
import { apiUrl, applicationUrl } from "./helpers/testSettings";

/**
 * The workspace's host is read from the state of the current history entry, because the address
 * bar doesn't show it.
 */
const applicationOrigin = (page: Page) => page.evaluate(() => window.history.state.usr.applicationOrigin);

test("a person signs in, opens a workspace on its own host, is there after a reload, and is gone after signing out", async ({
  application,
}) => {
  const page = await application.openBrowser();
  await signInByForm(page, "hanta");
  await openEspace(page, "Épicerie Hanta");
  expect(await applicationOrigin(page)).toBe("https://epicerie-hanta.brevantil.test");

  await page.reload();
  await page.getByRole("navigation", { name: "Applications" }).getByRole("link", { name: "CRM" }).waitFor();
  expect(await applicationOrigin(page)).toBe("https://epicerie-hanta.brevantil.test");

  await page.goto(`${applicationUrl}/comptes/espaces`);
  await page.getByRole("button", { name: "Votre compte" }).click();
  await page.getByText("Se déconnecter").click();
  await page.waitForURL(`${applicationUrl}/`);
  // Asking for a protected page again proves that the session is gone: it leads to the sign-in
  // form, with the wanted address in `redirect`.
  await page.goto(`${applicationUrl}/comptes/espaces`);
  await page.waitForURL("**/connexion?redirect=**");
});

/**
 * Revokes the stored sessions whoever they belong to. The browser isn't touched, so the page still
 * believes it is signed in.
 */
const endSessions = ({ platform: { store } }: Application) => {
  for (const { refreshSessionId } of store(sessions).all())
    store(sessions).change(refreshSessionId, { revokedAt: new Date().toISOString() });
};

/**
 * Waits until the dialog has left the page, so that the steps after it act on what lies beneath.
 */
const signInAgain = async (page: Page, login: string) => {
  const signIn = page.getByRole("dialog", { name: "Votre session a expiré. Reconnectez-vous pour continuer." });
  await field(signIn, "Email").fill(`${login}@brevantil.test`);
  await field(signIn, "Mot de passe").fill(demoPassword);
  await press(signIn, "Se connecter");
  await signIn.waitFor({ state: "detached" });
};

test("a page whose session has ended is there again for the person who typed in it, and for nobody else", async ({
  application,
}) => {
  const page = await application.openInEspace("hanta", "/espace/lieux");
  const dialog = page.getByRole("dialog", { name: "Ajouter un lieu" });
  const typePlace = async (name: string) => {
    await press(page, "Ajouter un lieu");
    await field(dialog, "Nom").fill(name);
    // Between typing and sending: the dialog opens under a valid session, and the sending is what
    // gets refused.
    endSessions(application);
    await press(dialog, "Ajouter le lieu");
  };
  await typePlace("Kiosque d’Ivandry");
  await signInAgain(page, "hanta");
  expect(await field(dialog, "Nom").inputValue()).toBe("Kiosque d’Ivandry");
  // The refused request added nothing, so the place is sent a second time by hand.
  await press(dialog, "Ajouter le lieu");
  await page.getByRole("row", { name: /Kiosque d’Ivandry/ }).waitFor();

  // The sign-in above opened a new session, which is revoked in its turn. This time someone else
  // signs in, and must land on the home page without a trace of the first person's text.
  await typePlace("Bureau d’Ambohidratrimo");
  await signInAgain(page, "tiana");
  await page.waitForURL(`${applicationUrl}/`);
  expect(await page.content()).not.toContain("Ambohidratrimo");
});

test("a wrong password says so and keeps the address", async ({ application }) => {
  const page = await application.openBrowser();
  await page.goto(`${applicationUrl}/connexion`);
  await page.getByLabel("Email").fill("hanta@brevantil.test");
  await page.getByLabel(/^Mot de passe/).fill("un autre");
  await page.getByRole("button", { name: "Se connecter" }).click();
  await page.getByText("L’adresse e-mail ou le mot de passe est incorrect.").waitFor();
  expect(await page.getByLabel("Email").inputValue()).toBe("hanta@brevantil.test");
});

test("two requests that meet an expired session renew it once, and what was typed stays", async ({ application }) => {
  const page = await application.openAs("tiana", "/comptes/espaces/creation");
  const nom = page.getByLabel(/^Nom/).first();
  await nom.fill("Atelier");
  // The lookup for “Atelier” has to be over before the sessions expire, or it could be taken for
  // one of the two held requests below.
  await page.waitForResponse((response) => response.url().includes("/espaces/sous-domaine"));

  const renewals: string[] = [];
  // The methods are collected rather than counted, so that one comparison at the end checks both
  // how many renewals there were and how they were sent.
  page.on("request", (request) => request.url().endsWith("/auth/refresh") && renewals.push(request.method()));
  const { store } = application.platform;
  // Date 0 is in 1970, so the session is long expired. It is not revoked as in `endSessions`, and
  // can therefore still be renewed.
  for (const { refreshSessionId } of store(sessions).all())
    store(sessions).change(refreshSessionId, { expiration: new Date(0).toISOString() });

  // Both wait for each other, so that both are under way when the platform refuses them.
  const held: Route[] = [];
  // The first request waits. The second makes two, and both go on together. From the third on,
  // which includes the repeats after the renewal, a request passes at once; held as well, it would
  // wait forever.
  const holdUntilBoth = (route: Route) => {
    held.push(route);
    if (held.length === 2) for (const request of held) request.continue();
    if (held.length > 2) route.continue();
  };
  await page.route("**/espaces/sous-domaine?*", holdUntilBoth);
  await page.route("**/notifications?*", holdUntilBoth);
  // Both waits are set up before the actions that cause the requests. `ok()` passes over the
  // refusals, so they end with the answers to the repeated requests.
  const preview = page.waitForResponse((response) => response.url().includes("sous-domaine") && response.ok());
  const list = page.waitForResponse((response) => response.url().includes("/notifications?") && response.ok());
  await nom.fill("Atelier Tiana");
  await page.getByRole("button", { name: /Notifications/ }).click();
  await Promise.all([preview, list]);

  // A second “POST” here would mean that each refused request had renewed the session for itself.
  expect(renewals).toEqual(["POST"]);
  expect(await nom.inputValue()).toBe("Atelier Tiana");
});

test("without the platform the application says so, and goes on when it is back", async ({ application }) => {
  const page = await application.openBrowser();
  // Just the platform's addresses fail; the application's own files still load, so it is able to
  // show the message.
  await page.route(`${apiUrl}/**`, (route) => route.abort("connectionrefused"));
  await page.goto(applicationUrl);
  await page.getByText("Service temporairement indisponible").waitFor();

  // The button has to be enough for the page to recover, as nothing reloads it.
  await page.unrouteAll();
  await page.getByRole("button", { name: "Réessayer" }).click();
  await page.getByRole("link", { name: "Se connecter" }).first().waitFor();
});
