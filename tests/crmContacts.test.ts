import { changeProfile, requireContact } from "@platform/areas/crm/contacts/contactRecords";
import { revisionAfter } from "@platform/areas/crm/revisions";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import type { Page } from "playwright";
import { expect } from "vitest";
import { workbookOf } from "./helpers/files/spreadsheets";
import { test } from "./helpers/journey";
import { follow, press } from "./helpers/steps";
import { phone } from "./helpers/testSettings";

const sectionOf = (page: Page, name: string) =>
  page.getByRole("article").filter({ has: page.getByRole("heading", { name }) });

test("a contact is created and filled in, and a colleague’s changes are never overwritten", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/crm", { viewport: phone });
  await follow(page, "Nouveau contact");
  await page.getByLabel(/^Nom/).fill("Durand & Fils");
  await page.getByRole("button", { name: "Enregistrer le contact" }).dblclick();
  await page.getByText("Contact créé avec succès.").waitFor();
  await page.getByText("Prospect · Nouveau").waitFor();

  const own = ownedBy(application.platform.store, demo.epicerie);
  const stored = () => requireContact(own, page.url().match(/crm\/(\d+)/)?.[1]);
  const colleagueChanges = (changes: Parameters<typeof changeProfile>[2]) =>
    changeProfile(own, stored().id, { ...changes, revision: revisionAfter(stored()) });

  await press(page, "Ajouter un interlocuteur");
  await page.getByRole("dialog").getByLabel(/^Nom/).fill("Anne Durand");
  await page.getByLabel("Interlocuteur principal").check();
  await page.getByRole("dialog").getByRole("button", { name: "Enregistrer" }).click();
  await page.getByText("Anne Durand · Principal").waitFor();

  // Saving one section changes the revision, and the other, open meanwhile, is still saved.
  const qualification = sectionOf(page, "Qualification commerciale");
  const fields = sectionOf(page, "Informations personnalisées");
  const tags = page.getByLabel(/^Tags/);
  const saveFields = async (seats: string) => {
    await fields.getByRole("button", { name: "Modifier" }).click();
    await page.getByLabel("Couverts par jour").fill(seats);
    await press(page, "Enregistrer les champs");
    await expect.poll(() => fields.locator("button:focus").allInnerTexts()).toEqual(["Modifier"]);
  };
  await qualification.getByRole("button", { name: "Modifier" }).click();
  await tags.fill("VIP, , gros,");
  await saveFields("45");
  await press(page, "Enregistrer");
  await qualification.getByText("VIP, gros").waitFor();
  expect(stored()).toMatchObject({ leadSource: null, tags: ["VIP", "gros"], customFields: { couverts: 45 } });

  // What was typed outlives a close, and what a colleague saved meanwhile stays.
  await qualification.getByRole("button", { name: "Modifier" }).click();
  await tags.fill("VIP");
  await press(page, "Annuler");
  colleagueChanges({ leadSource: "Salon", notes: "Rappeler lundi." });
  await qualification.getByRole("button", { name: "Modifier" }).click();
  expect(await tags.inputValue()).toBe("VIP");
  await press(page, "Enregistrer");
  await qualification.getByText("Salon").waitFor();
  expect(stored()).toMatchObject({ leadSource: "Salon", tags: ["VIP"], notes: "Rappeler lundi." });

  await follow(page, "Modifier la fiche");
  await page.getByLabel(/^Nom/).fill("Durand & Filles");
  await page.getByLabel("Notes").fill("Rappeler mercredi.");
  colleagueChanges({ status: "active", notes: "Rappeler mardi." });
  await press(page, "Enregistrer le contact");
  await page.getByText("Quelqu’un a écrit « Rappeler mardi. »").first().waitFor();
  expect(stored()).toMatchObject({ name: "Durand & Fils", notes: "Rappeler mardi." });
  await press(page, "Enregistrer le contact");
  await page.getByRole("heading", { name: "Durand & Filles" }).waitFor();
  expect(stored()).toMatchObject({ status: "active", notes: "Rappeler mercredi." });
});

test("imported contacts are paged, searched and filtered, and take a new custom field", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/crm/champs");
  await page.getByLabel(/^Clé technique/).fill("quartier");
  await page.getByLabel(/^Libellé/).fill("Quartier");
  await page.getByLabel("Type").click();
  await page.getByRole("option", { name: "Liste" }).click();
  await page.getByLabel(/^Choix/).fill("Isoraka, , Ivandry ");
  await press(page, "Ajouter le champ");
  await page.getByText("Quartier (quartier — Liste)").waitFor();
  expect(await page.getByLabel(/^Clé technique/).inputValue()).toBe("");

  await follow(page, "Contacts");
  await follow(page, "Importer");
  const rows = Array.from({ length: 50 }, (_, index) => [`Abonné ${index}`, "client", "particulier"]);
  const buffer = workbookOf([["Nom", "Type", "Nature"], ...rows]);
  await page.getByLabel("Fichier Excel").setInputFiles({ name: "abonnés.xlsx", mimeType: "application/zip", buffer });
  await press(page, "Vérifier le fichier");
  await press(page, "Importer le fichier");
  await page.getByText("50 ligne(s) importée(s).").waitFor();

  const names = () => page.getByRole("article").getByRole("heading").allInnerTexts();
  await follow(page, "Retour aux contacts");
  await press(page, "Suivant");
  await page.getByText("Page 2").waitFor();
  await page.getByLabel("Filtrer par tag exact").pressSequentially("hôtellerie", { delay: 40 });
  await expect.poll(names).toEqual(["Hôtel Les Jacarandas", "Maison d’hôtes Tsara Tazana"]);
  await press(page, "Ouvrir les filtres");
  await page.getByText("Prospects", { exact: true }).click();
  await expect.poll(names).toEqual(["Maison d’hôtes Tsara Tazana"]);
  await page.getByRole("searchbox").fill("jacarandas");
  await page.getByText("Aucun résultat").waitFor();
  await page.getByRole("searchbox").fill("tazana");
  await page.keyboard.press("Escape");

  await follow(page, "Ouvrir la fiche");
  await sectionOf(page, "Informations personnalisées").getByRole("button", { name: "Modifier" }).click();
  await page.getByLabel("Quartier").click();
  expect(await page.getByRole("option").allInnerTexts()).toEqual(["Non renseigné", "Isoraka", "Ivandry"]);
  await page.keyboard.press("Escape");
  await press(page, "Annuler");
  await follow(page, "Retour aux contacts");
  await expect.poll(names).toEqual(["Maison d’hôtes Tsara Tazana"]);
});
