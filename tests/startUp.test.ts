/*
 * Watches how the application starts when something is unusual: a slow session check, another
 * person's workspace, denied storage, an injected script, or code that doesn't load. Most tests
 * first open a workspace page and wait for a known shop, then change one condition and reload.
 * `recordReads` notes the requests that follow, and the shop's button tells whether workspace data
 * is on show.
 */
import type { Page } from "playwright";
import { expect, vi } from "vitest";
import { test } from "./helpers/journey";
import { apiUrl } from "./helpers/testSettings";

const shop = (page: Page) => page.getByRole("button", { name: "Modifier Boutique d’Analakely" });

/** The paths of the GET requests that the page sends from now on. */
const recordReads = (page: Page) => {
  // The caller gets this same array, which goes on growing as requests leave, so it can be polled.
  const paths: string[] = [];
  page.on("request", (request) => {
    if (request.method() === "GET" && request.url().startsWith(apiUrl)) paths.push(request.url().slice(apiUrl.length));
  });
  return paths;
};

test("a start with a stored session asks for everything at once, and for nothing twice", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/lieux");
  await shop(page).waitFor();

  let answerSession = () => {};
  const sessionIsDue = new Promise<void>((resolve) => {
    answerSession = resolve;
  });
  // The answer about the session is held back until `answerSession` is called. The other reads
  // must leave meanwhile; a start that waited for the session first would never send them, and the
  // poll below would time out.
  await page.route(`${apiUrl}/auth/me`, (route) => sessionIsDue.then(() => route.fallback()));
  const reads = recordReads(page);
  // In sorted order, because the last check compares it with a sorted list. A path added here must
  // keep that order.
  const needed = ["/auth/me", "/espaces", "/espaces/bootstrap", "/espaces/lieux?archive=true", "/modules"];
  await page.reload();
  await vi.waitFor(() => expect(reads).toEqual(expect.arrayContaining(needed)), { timeout: 15_000 });
  // Until it is known who is signed in, nothing of the workspace may be shown.
  expect(await shop(page).count()).toBe(0);

  answerSession();
  await shop(page).waitFor();
  // `needed` has each path once, so a path asked for twice makes the list longer and fails the
  // comparison.
  expect(reads.filter((path) => needed.includes(path)).sort()).toEqual(needed);
});

test("what was asked for the workspace of the device’s previous user is not shown", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/lieux");
  await shop(page).waitFor();
  // The session changes hands while the browser stays on the workspace page of “hanta”, which the
  // reload then opens for “solo”.
  await application.signIn(page, "solo");
  await page.reload();
  await page.getByText("Le contexte espace est indisponible.").waitFor();
  expect(await shop(page).count()).toBe(0);
});

test("a script that was slipped into the page doesn’t run", async ({ application }) => {
  const page = await application.openAs("hanta");
  await page.getByRole("heading", { level: 1 }).waitFor();
  await page.evaluate(() => {
    const script = document.createElement("script");
    script.textContent = "document.title = 'volé'";
    document.body.append(script);
  });
  expect(await page.title()).not.toBe("volé");
  // `splice(0)` empties the list while reading it, so the expected error doesn't stay among the
  // page's errors.
  expect(application.pageErrors.splice(0)).toEqual([
    expect.objectContaining({ message: expect.stringContaining("script-src") }),
  ]);
});

test("with the storage denied, a workspace opens from the list and loads its bootstrap once", async ({
  application,
}) => {
  const page = await application.openAs("hanta");
  // An init script runs before the page's own scripts, but from the next load on, hence the
  // reload. The getter throws as soon as `localStorage` is read, before any method of it is
  // called.
  await page.addInitScript(`Object.defineProperty(window, "localStorage", {
    get() { throw new DOMException("Denied", "SecurityError"); },
  })`);
  await page.reload();
  // Recording begins after the reload, so that the count concerns the opening of the workspace.
  const reads = recordReads(page);
  await page.getByRole("button", { name: "Ouvrir l’espace" }).first().click();
  await page.getByRole("region", { name: "Applications actives" }).getByRole("link").first().waitFor();
  expect(reads.filter((path) => path === "/espaces/bootstrap")).toHaveLength(1);
});

test("pieces of the frame whose code is lost leave the page working", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/lieux");
  await shop(page).waitFor();
  // Matches built files by name and suffix, such as “/NotificationsList-x1y2.js”.
  const lostChunks = /\/(NavigationSnapshot|NotificationsList)-[^/]*\.js$/;
  await page.route(lostChunks, (route) => route.abort());
  await page.reload();
  await page.getByRole("button", { name: /^Notifications/ }).click();
  const failure = page.getByRole("alert").filter({ hasText: "Chargement impossible." });
  await failure.waitFor();
  await page.unroute(lostChunks);
  // With the route lifted, the same button must fetch the lost piece again without a reload of the
  // page.
  await failure.getByRole("button", { name: "Réessayer" }).click();
  await page.getByRole("dialog").getByRole("listitem").first().waitFor();
  await page.keyboard.press("Escape");
  await shop(page).waitFor();
});
