/*
 * Drives the application in browsers through registration, invitation, sign-in with a provider,
 * password reset, the second factor and the revoking of devices. Besides what the pages show, the
 * tests read the platform's outbox for codes and links, and its stores for the records that a
 * journey leaves. Several journeys lose the answer to a request on purpose and send it again, to
 * show that the repeat still leads on.
 */
import { demoPassword } from "@platform/areas/account/people.demo";
import { espaces, utilisateurs } from "@platform/core/accounts";
import { totpCode } from "@platform/core/auth/totp";
import type { Page } from "playwright";
import { expect } from "vitest";
import type { Application } from "./helpers/application";
import { test } from "./helpers/journey";
import { createEspace, sendPassword, signInByForm } from "./helpers/people";
import { applicationUrl, phone } from "./helpers/testSettings";

const newPassword = "Un-mot-de-passe-2027";

/**
 * Throws when nothing was sent, so a missing e-mail is reported as such and not as a wrong code or
 * link.
 */
const emailTo = (application: Application, address: string) => {
  const email = application.platform.outbox.lastTo(address);
  if (!email) throw new Error(`Nothing was sent to ${address}`);
  return email.text;
};
/**
 * Takes the first six digits in a row from the text, so no other number that long may come before
 * the code.
 */
const codeSentTo = (application: Application, address: string) =>
  emailTo(application, address).match(/\d{6}/)?.[0] ?? "";
const linkSentTo = (application: Application, address: string) => {
  const link = new URL(emailTo(application, address).match(/https?:\S+/)?.[0] ?? "");
  // Only the path and query of the link are kept and put on the tests' own address, so the host
  // written in the e-mail doesn't matter.
  return applicationUrl + link.pathname + link.search;
};

/** From the code of the e-mail to the last button. */
const fillRegistration = async (application: Application, page: Page, address: string, telephone = "+261341234567") => {
  const code = page.getByLabel(/^Code à six chiffres/);
  // The field has to be on screen before the outbox is read: `codeSentTo` doesn't wait, and throws
  // if nothing has been sent yet.
  await code.waitFor();
  await code.fill(codeSentTo(application, address));
  await page.getByRole("button", { name: "Vérifier" }).click();
  await page.getByLabel(/^Nom/).fill("Rasoa");
  await page.getByLabel(/^Prénom/).fill("Lova");
  // An empty telephone leaves the field untouched, which the test of a newcomer without one relies
  // on.
  if (telephone) await page.getByLabel(/^Téléphone/).fill(telephone);
  await page.getByRole("button", { name: "Continuer", exact: true }).click();
  await page.getByLabel(/^Mot de passe/).fill(newPassword);
  await page.getByLabel(/^Confirmation du mot de passe/).fill(newPassword);
};

/** Presses once for nothing, since the answer is lost, and then again. */
const pressAcrossLostAnswer = async (application: Application, page: Page, name: string, path: string) => {
  // Set up before the click, so that the request of the first press is the one caught.
  await application.loseNextAnswer(page, (request) => request.method() === "POST" && request.url().endsWith(path));
  const button = page.getByRole("button", { name, exact: true });
  await button.click();
  // The second press waits for the form's alert; otherwise it could come while the first request
  // is still under way.
  await page.locator("form").getByRole("alert").filter({ hasText: "Le serveur" }).waitFor();
  await button.click();
};

test("a newcomer registers with the code from the e-mail, creates a workspace and stands in it", async ({
  application,
}) => {
  const page = await application.openBrowser(phone);
  const address = "atelier@example.test";
  await page.goto(applicationUrl);
  await page.getByRole("link", { name: "Créer mon espace" }).first().click();
  await page.getByLabel(/^Adresse email/).fill(address);
  await page.getByRole("button", { name: "Continuer", exact: true }).click();
  await page.getByLabel(/^Code à six chiffres/).fill("000000");
  await page.getByRole("button", { name: "Vérifier" }).click();
  await page.getByText("Ce code ne correspond pas à celui de l’e-mail.").waitFor();
  // After a wrong code and a reload, the registration must still stand at the code:
  // `fillRegistration` begins by waiting for that field.
  await page.reload();
  await fillRegistration(application, page, address);
  await page.getByRole("button", { name: "Créer mon compte" }).click();
  await page.getByText("Votre compte est prêt").waitFor();
  await page.getByRole("button", { name: "Continuer", exact: true }).click();
  await page.waitForURL("**/comptes/espaces/creation");

  await createEspace(page, "Atelier Lova", "MGA");
  // React Router keeps the state given to a navigation under `usr` in the browser's history state.
  // The origin of the new workspace is expected there, with `Atelier Lova` giving `atelier-lova`.
  const origin = await page.evaluate(() => window.history.state.usr.applicationOrigin);
  expect(origin).toBe("https://atelier-lova.brevantil.test");
  // Comparing the whole array also shows that just one workspace of that name exists.
  expect(application.platform.store(espaces).where({ nom: "Atelier Lova" })).toEqual([
    expect.objectContaining({ devise: "MGA", logoUrl: expect.any(String) }),
  ]);
});

test("a newcomer without a telephone gets one account, though its answer is lost", async ({ application }) => {
  const page = await application.openBrowser(phone);
  const address = "sans-telephone@example.test";
  await page.goto(`${applicationUrl}/inscriptions`);
  await page.getByLabel(/^Adresse email/).fill(address);
  await page.getByRole("button", { name: "Continuer", exact: true }).click();
  await fillRegistration(application, page, address, "");
  await pressAcrossLostAnswer(application, page, "Créer mon compte", "/auth/register");

  await page.getByText("Votre compte est prêt").waitFor();
  expect(await page.getByRole("term").allInnerTexts()).toEqual(["Email", "Nom", "Prénom"]);
  // A single match shows that pressing twice made one account. The telephone left out is stored as
  // null.
  expect(application.platform.store(utilisateurs).where({ email: address })).toMatchObject([{ telephone: null }]);
});

test("an invited person registers from the invitation and is a member, though the answer is lost", async ({
  application,
}) => {
  const address = "invitee@example.test";
  const owner = await application.openInEspace("hanta", "/espace");
  await owner.getByRole("button", { name: "Paramètres de l’espace" }).click();
  await owner.getByRole("menuitem", { name: "Membres" }).click();
  await owner.getByRole("button", { name: "Inviter un membre" }).click();
  await owner.getByLabel(/^Adresse email du membre/).fill(address);
  await owner.getByLabel(/^Rôle du membre/).click();
  await owner.getByRole("option", { name: "Gérant" }).click();
  await owner.getByRole("button", { name: "Envoyer l'invitation" }).click();
  await owner.getByText("Invitation créée.").waitFor();

  // The invited person gets a separate browser, so the owner's page stays open on the members
  // meanwhile.
  const page = await application.openBrowser(phone);
  await page.goto(linkSentTo(application, address));
  await page.getByRole("button", { name: "Créer un compte et accepter" }).click();
  await page.getByRole("button", { name: "Continuer", exact: true }).click();
  await fillRegistration(application, page, address);
  await pressAcrossLostAnswer(application, page, "Créer et accepter", "/register-and-accept");
  await page.getByRole("button", { name: "Ouvrir l’espace" }).click();
  await page.waitForURL(`${applicationUrl}/espace`);
  // The owner's page isn't reloaded, so the new member has to appear there without it.
  await owner.getByText("Lova Rasoa").first().waitFor();
});

/**
 * A follow-up question holds the field, the answer and the button to press. In the table below,
 * null means that the provider's proof is enough to sign in.
 */
const password = { field: /^Mot de passe Brevantil/, text: demoPassword, action: "Associer et continuer" };
const telephone = { field: /^Téléphone/, text: "+261341234567", action: "Créer mon compte" };
const email = { field: /^Adresse email/, text: "fara@example.test", action: "Créer mon compte" };

// `test.for` hands over the row as one array and the test context as the second argument, where
// `test.each` would spread the row. The last column is the address that the profile must show, so
// a proof with a known address has to end in the existing account.
test.for([
  ["Google", "a linked account", "demo-google-credential", null, "hanta@brevantil.test"],
  ["Google", "an account with the same address", "demo-google-known-email", password, "tiana@brevantil.test"],
  ["Google", "a newcomer", "demo-google-newcomer", telephone, "lova@example.test"],
  ["Facebook", "a linked account", "demo-facebook-linked", null, "mamy@brevantil.test"],
  ["Facebook", "an account with the same address", "demo-facebook-known-email", password, "tiana@brevantil.test"],
  ["Facebook", "a newcomer", "demo-facebook-token", email, "fara@example.test"],
] as const)("%s lets in %s", async ([provider, _who, proof, question, address], { application }) => {
  const page = await application.openBrowser(phone);
  await page.goto(`${applicationUrl}/connexion`);
  // Set after the page has loaded, since a navigation would replace `window`. Both fields get the
  // same proof, so one call serves either provider.
  await page.evaluate(
    (given) => Object.assign(window.browserShell ?? {}, { googleCredential: given, facebookAccessToken: given }),
    proof,
  );
  await page.getByRole("button", { name: `Continuer avec ${provider}` }).click();
  if (question) {
    await page.getByLabel(question.field).fill(question.text);
    await page.getByRole("button", { name: question.action }).click();
    // Compared by identity with the object above: only the answers that create an account wait for
    // the message that it is ready.
    if (question !== password) await page.getByText("Votre compte est prêt").waitFor();
  }
  // The sign-in must have left its page before the next `goto`, which could otherwise cut it
  // short.
  await page.waitForURL((url) => url.pathname !== "/connexion");
  await page.goto(`${applicationUrl}/comptes/profil`);
  await page.getByText(address).first().waitFor();
});

test("a lost password is replaced through the link, which then opens nothing more", async ({ application }) => {
  const page = await application.openBrowser(phone);
  await page.goto(`${applicationUrl}/connexion`);
  await page.getByRole("link", { name: "Mot de passe oublié ?" }).click();
  await page.getByPlaceholder("Votre adresse email").fill("solo@brevantil.test");
  await page.getByRole("button", { name: "Envoyer le lien" }).click();
  // `linkSentTo` reads the outbox at once, so the e-mail is polled for first.
  await expect.poll(() => application.platform.outbox.lastTo("solo@brevantil.test")).toBeDefined();
  // Read once and used twice, since the second attempt must go through the same link.
  const link = linkSentTo(application, "solo@brevantil.test");
  const choosePassword = async (password: string) => {
    await page.goto(link);
    await page.getByLabel(/^Nouveau mot de passe/).fill(password);
    await page.getByLabel(/^Confirm/).fill(password);
    await page.getByRole("button", { name: "Définir le nouveau mot de passe" }).click();
  };
  // Somebody who is signed in here as well is led on too, though their session ends.
  await application.signIn(page, "solo");
  await choosePassword(newPassword);
  await page.waitForURL("**/connexion**");
  // The link's token must not travel on into the address of the sign-in page.
  expect(page.url()).not.toContain("token");

  await choosePassword("Encore-un-autre-2027");
  await page.getByText("Ce lien a expiré ou a déjà servi. Demandez-en un nouveau.").waitFor();
  // Signing in with the first new password shows that the refused second attempt changed nothing.
  await signInByForm(page, "solo", newPassword);
});

test("a second factor is switched on despite a lost answer, asked for at the next sign-in, and switched off", async ({
  application,
}) => {
  const page = await application.openAs("mamy", "/comptes/securite");
  await page.locator("label[for=two-factor-switch]").last().click();
  await page.getByRole("button", { name: "Générer le QR code" }).click();
  // Whitespace in the displayed secret is removed before codes are computed from it.
  const secret = (await page.locator("code").innerText()).replace(/\s/g, "");
  await page.getByLabel(/^Code à 6 chiffres/).fill(totpCode(secret));
  // The same code is sent twice, and the repeat has to be accepted although the code was already
  // used.
  await pressAcrossLostAnswer(application, page, "Confirmer", "/auth/2fa/totp/confirm");
  await page.getByText("L’application d’authentification est activée.").waitFor();
  await page.getByText("2FA activée").first().waitFor();

  // A second browser has no session and must pass both steps, while the first stays signed in to
  // switch the factor off later.
  const other = await application.openBrowser(phone);
  await sendPassword(other, "mamy");
  await other.getByLabel(/^Code de votre application/).fill(totpCode(secret));
  await other.getByRole("button", { name: "Valider" }).click();
  await other.waitForURL((url) => url.pathname !== "/connexion");

  await page.locator("label[for=two-factor-switch]").last().click();
  await page.getByLabel(/^Mot de passe actuel/).fill(demoPassword);
  await page.getByLabel(/^Code TOTP actuel/).fill(totpCode(secret));
  await page.getByRole("button", { name: "Désactiver la 2FA" }).click();
  await page.waitForURL("**/connexion");
});

test("a device that is revoked is signed out at once, and one’s own leads back to the sign-in", async ({
  application,
}) => {
  // Both browsers sign in to the same account; `lost` is the device that `here` revokes.
  const here = await application.openBrowser();
  const lost = await application.openBrowser(phone);
  await application.signIn(here, "tiana");
  await application.signIn(lost, "tiana");
  await lost.goto(`${applicationUrl}/comptes/espaces`);
  await here.goto(`${applicationUrl}/comptes/securite`);
  await here.getByRole("button", { name: "Actions de cet appareil autorisé" }).first().click();
  await here.getByText("Révoquer l’appareil").click();
  // Nothing is clicked or reloaded in `lost` after the revocation, so the message has to appear on
  // the page it already shows.
  await lost.getByText("Votre session a expiré. Reconnectez-vous pour continuer.").waitFor();

  // `exact` matters here: without it the name would also match the buttons of authorised devices,
  // whose label begins the same way.
  await here.getByRole("button", { name: "Actions de cet appareil", exact: true }).first().click();
  await here.getByText("Déconnecter cet appareil").click();
  await here.getByLabel("Email").waitFor();
});
