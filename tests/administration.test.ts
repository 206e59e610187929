import type { Page } from "playwright";
import { afterAll, beforeAll, expect, test } from "vitest";
import { auditEntries } from "../platform/core/audit";
import { applicationUrl, startApplication } from "./helpers/application";
import { openEspace, signIn } from "./helpers/people";

let application: Awaited<ReturnType<typeof startApplication>>;
/** The owner's desk; the tests change the same workspace one after the other. */
let owner: Page;
beforeAll(async () => {
  application = await startApplication();
  owner = await openMember("hanta");
});
afterAll(() => application.close());

const openMember = async (login: string, espace = "Épicerie Hanta") => {
  const page = await application.openBrowser();
  await signIn(page, login);
  await openEspace(page, espace);
  return page;
};
/** Opens a page of the workspace from its menu. */
const open = async (page: Page, name: string) => {
  await page.getByRole("button", { name: "Paramètres de l’espace" }).click();
  await page.getByRole("menuitem", { name, exact: true }).click();
};
const choose = async (page: Page, field: string | RegExp, option: string | RegExp) => {
  await page.getByLabel(field).click();
  await page.getByRole("option", { name: option }).click();
};

test("an invited person joins, and may do at once what a new role allows", async () => {
  await open(owner, "Membres");
  await owner.getByRole("button", { name: "Inviter un membre" }).click();
  await owner.getByLabel(/^Adresse email du membre/).fill("solo@brevantil.test");
  await choose(owner, /^Rôle du membre/, "Caissier");
  await owner.getByRole("button", { name: "Envoyer l'invitation" }).click();
  await owner.getByText("Invitation créée.").waitFor();

  const invited = await application.openBrowser();
  await signIn(invited, "solo");
  const link = application.platform.outbox.lastTo("solo@brevantil.test")?.text.match(/\/invitations\/\S+/)?.[0];
  await invited.goto(applicationUrl + link);
  await invited.getByRole("button", { name: "Accepter", exact: false }).click();
  await invited.getByRole("button", { name: "Ouvrir l’espace" }).click();
  await invited.waitForURL("**/espace");
  await open(invited, "Sites et emplacements");
  await invited.getByText("Boutique d’Analakely").waitFor();
  expect(await invited.getByRole("button", { name: "Ajouter un lieu" }).count()).toBe(0);

  await choose(owner, "Rôle de Solo Ravelo", "Administrateur");
  await invited.getByRole("button", { name: "Ajouter un lieu" }).waitFor();
});

test("a new place becomes the address of the workspace; a currency in use is refused and the form stays", async () => {
  const colleague = await openMember("tiana");
  await open(colleague, "Profil");
  await open(owner, "Sites et emplacements");
  await owner.getByRole("button", { name: "Ajouter un lieu" }).click();
  await owner.getByLabel(/^Nom\*/).fill("Agence d’Ivandry");
  await owner.getByRole("combobox", { name: "Adresse" }).fill("Ivandry");
  await owner.getByRole("option", { name: /Ivandry/ }).click();
  await owner.getByRole("button", { name: "Confirmer la position" }).click();
  await owner.getByLabel("Faire de ce lieu l’adresse principale").check();
  await owner.getByRole("button", { name: "Ajouter le lieu" }).click();
  await owner.getByRole("row", { name: /Agence d’Ivandry.*Adresse principale/ }).waitFor();
  await colleague.getByText("Lot II K 20").waitFor();

  await open(owner, "Profil");
  await owner.getByRole("button", { name: "Modifier le profil" }).click();
  await owner.getByLabel(/^Nom\*/).fill("Épicerie Soa");
  await choose(owner, /^Devise de l’espace/, /^EUR/);
  await owner.getByRole("button", { name: "Enregistrer" }).click();
  await owner
    .getByText(/^La devise ne peut plus changer/)
    .first()
    .waitFor();
  expect(await owner.getByLabel(/^Nom\*/).inputValue()).toBe("Épicerie Soa");
  await owner.getByRole("dialog").getByRole("button", { name: "Fermer" }).click();
});

test("a module that is switched off leaves every open page, and comes back", async () => {
  const colleague = await openMember("tiana");
  const link = colleague.getByRole("link", { name: "Comptabilité", exact: true });
  await link.waitFor();
  await owner.getByRole("link", { name: "Gérer les applications" }).click();
  const moduleSwitch = owner.getByRole("group", { name: "Activation du module Comptabilité" }).locator("label");
  await moduleSwitch.click();
  await owner.getByRole("button", { name: "Désactiver", exact: true }).click();
  await link.waitFor({ state: "detached" });
  await moduleSwitch.click();
  await link.waitFor();
});

test("a workspace sends its papers and is verified", async () => {
  const page = await openMember("hanta", "Café Réseau");
  await open(page, "Profil");
  await page.getByRole("link", { name: "Faire vérifier l’espace" }).click();
  await page.getByLabel(/NIF/).fill("3000123456");
  await page.getByLabel(/STAT/).fill("47111 11 2019 0 10234");
  await choose(page, /^Type de justificatif/, "Carte fiscale");
  await page.locator("input[type=file]").setInputFiles("public/images/brevantil-hero.webp");
  await page.getByRole("button", { name: "Envoyer ma demande" }).click();
  await page.getByText("En cours", { exact: true }).waitFor();

  const staff = await application.openBrowser();
  await staff.goto(`${application.platform.url}/verifications`);
  await staff.getByRole("button", { name: "Valider" }).click();
  await page.getByText("Validée", { exact: true }).waitFor();
  await open(page, "Profil");
  await page.getByLabel("Espace vérifié").first().waitFor();
});

test("an owner hands the workspace over, and with it the right to do so", async () => {
  const successor = await openMember("solo");
  await open(successor, "Membres");
  await open(owner, "Membres");
  await owner.getByRole("button", { name: "Transférer la propriété" }).click();
  await choose(owner, /^Membre qui devient propriétaire/, /Solo Ravelo/);
  await owner.getByLabel("Quitter la propriété").check();
  await owner.getByRole("button", { name: "Lancez la procédure de transfert" }).click();
  await successor.getByRole("button", { name: "Transférer la propriété" }).waitFor();
  await owner.getByRole("button", { name: "Transférer la propriété" }).waitFor({ state: "detached" });
});

test("the history tells what was done here, page by page, and finds it again", async () => {
  const { store } = application.platform;
  const [oldest, ...others] = store(auditEntries).where({ espaceId: 1 });
  if (!oldest) throw new Error("Nothing was written into the history");
  const { espaceAuditEntryId: _, ...entry } = oldest;
  for (let count = others.length + 1; count <= 100; count++) store(auditEntries).add({ ...entry, action: "Ancienne" });

  await open(owner, "Audit");
  await owner.getByText("Actions 1 à 100").waitFor();
  await owner.getByRole("button", { name: "Suivant" }).click();
  await owner.getByText("Actions 101 à 101").waitFor();
  for (const action of [
    "Invitation acceptée",
    "Membre modifié",
    "Lieu ajouté",
    "Module désactivé",
    "Propriété transférée",
  ]) {
    await owner.getByRole("searchbox").fill(action);
    await owner.locator("td", { hasText: action }).first().waitFor();
  }
});
