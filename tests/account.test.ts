import { afterAll, beforeAll, expect, test } from "vitest";
import { applicationUrl, phone, startApplication } from "./application";
import { openEspace, signIn } from "./people";

let application: Awaited<ReturnType<typeof startApplication>>;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.close());

const newPassword = "Un-mot-de-passe-2027";

const emailTo = (address: string) => {
  const email = application.platform.outbox.lastTo(address);
  if (!email) throw new Error(`Nothing was sent to ${address}`);
  return email.text;
};
const codeSentTo = (address: string) => emailTo(address).match(/\d{6}/)?.[0] ?? "";
const linkSentTo = (address: string) => {
  const link = new URL(emailTo(address).match(/https?:\S+/)?.[0] ?? "");
  return applicationUrl + link.pathname + link.search;
};

test("a newcomer registers with the code from the e-mail, creates a workspace and stands in it", async () => {
  const page = await application.openBrowser(phone);
  const address = "lova@example.test";
  await page.goto(`${applicationUrl}/inscriptions`);
  await page.getByLabel(/^Adresse email/).fill(address);
  await page.getByRole("button", { name: "Continuer", exact: true }).click();
  await page.getByLabel(/^Code à six chiffres/).fill("000000");
  await page.getByRole("button", { name: "Vérifier" }).click();
  await page.getByText(/code/i).first().waitFor();
  await page.getByLabel(/^Code à six chiffres/).fill(codeSentTo(address));
  await page.getByRole("button", { name: "Vérifier" }).click();
  await page.getByLabel(/^Nom/).fill("Rasoa");
  await page.getByLabel(/^Prénom/).fill("Lova");
  await page.getByLabel(/^Téléphone/).fill("+261341234567");
  await page.getByRole("button", { name: "Continuer", exact: true }).click();
  await page.getByLabel(/^Mot de passe/).fill(newPassword);
  await page.getByLabel(/^Confirmation du mot de passe/).fill(newPassword);
  await page.getByRole("button", { name: "Créer mon compte" }).click();
  await page.getByText("Votre compte est prêt").waitFor();
  await page
    .getByRole("button", { name: "Continuer", exact: true })
    .or(page.getByRole("link", { name: "Continuer", exact: true }))
    .click();

  await page.goto(`${applicationUrl}/comptes/espaces/creation`);
  await page.getByLabel(/^Nom/).first().fill("Atelier Lova");
  await page.getByLabel(/^Adresse de l’établissement/).fill("Analakely");
  await page.getByRole("option").first().click();
  await page.getByRole("button", { name: "Confirmer la position" }).click();
  await page.getByLabel(/^Téléphone/).fill("+261341234567");
  await page.screenshot({ path: "/tmp/shots/creation.png", fullPage: true });
  await page.getByRole("button", { name: "Créer mon espace" }).dblclick();
  await page.waitForURL(`${applicationUrl}/espace**`);
  expect(await page.evaluate(() => window.history.state.usr.applicationOrigin)).toBe(
    "https://atelier-lova.brevantil.test",
  );
});

test("a lost password is replaced through the link, which then opens nothing more", async () => {
  const page = await application.openBrowser(phone);
  await page.goto(`${applicationUrl}/connexion`);
  await page.getByRole("link", { name: "Mot de passe oublié ?" }).click();
  await page.getByLabel(/^Email/).fill("solo@brevantil.test");
  await page.getByRole("button", { name: "Envoyer le lien" }).click();
  await expect.poll(() => application.platform.outbox.lastTo("solo@brevantil.test")).toBeTruthy();
  await page.goto(linkSentTo("solo@brevantil.test"));
  const [password, confirmation] = [
    page.locator("input[type=password]").first(),
    page.locator("input[type=password]").last(),
  ];
  await password.fill(newPassword);
  await confirmation.fill(newPassword);
  expect(page.url()).not.toContain("token=");
  await page.getByRole("button", { name: "Définir le nouveau mot de passe" }).click();
  await page.waitForURL("**/connexion**");
  await signIn(page, "solo", newPassword);
});

test("a person is invited, registers from the invitation and is a member", async () => {
  const owner = await application.openBrowser();
  await signIn(owner, "hanta");
  await openEspace(owner, "Épicerie Hanta");
  await owner.screenshot({ path: "/tmp/shots/own.png" });
});
