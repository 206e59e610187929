/*
 * Sets up the assets module as an administrator would, then proves the settings by using them: a
 * type, a category under it and a custom field are created, and a filled Excel template registers
 * an asset with them. The values defined early return later, as the category's identifier goes
 * into the sheet and the type's prefix and number length shape the exported code. Request bodies
 * and workbooks are inspected as well as the page. The steps therefore depend on their order.
 */
import { readFile } from "node:fs/promises";
import { read, utils, write } from "@e965/xlsx";
import { espaces } from "@platform/core/accounts";
import { demo } from "@platform/core/demo";
import type { Page } from "playwright";
import { expect } from "vitest";
import { test } from "./helpers/journey";
import { loadAddress, press } from "./helpers/steps";

/**
 * The field is sought in the dialog, but its options on the whole page, since an open list may be
 * drawn outside the dialog.
 */
const choose = async (page: Page, label: RegExp, option: string) => {
  await page.getByRole("dialog").getByLabel(label).click();
  await page.getByRole("option", { name: option, exact: true }).click();
};

const submit = (page: Page, name: string) =>
  page.getByRole("dialog").getByRole("button", { name, exact: true }).click();

const openPage = (page: Page, path: string) => loadAddress(page, `/espace/assets/${path}`);

const download = async (page: Page, button: string) => {
  // Listening starts before the press, otherwise a quick download could pass unnoticed.
  const [file] = await Promise.all([page.waitForEvent("download"), press(page, button)]);
  return { name: file.suggestedFilename(), workbook: read(await readFile(await file.path())) };
};

test("a type, a category and a field are defined, and the filled template registers an asset in them", async ({
  application,
}) => {
  // A currency with cents.
  application.platform.store(espaces).change(demo.epicerie, { devise: "EUR" });
  const page = await application.openInEspace("hanta", "/espace/assets/natures?action=create");
  const row = (name: string) => page.getByRole("row").filter({ hasText: name });

  await page.getByLabel(/^Nom du type/).fill("Boulangerie");
  await page.getByLabel(/^Préfixe de référence/).fill("BLG");
  // One above the upper limit of 12, to see the form refuse it before a valid length is sent.
  await page.getByLabel("Longueur du numéro").fill("13");
  await submit(page, "Ajouter");
  await page.getByText("Saisissez un nombre entier de 1 à 12.").waitFor();
  await page.getByLabel("Longueur du numéro").fill("2");
  await page.getByLabel("Valeur résiduelle montant").clear();
  // Typed key by key, because on the way the field holds "0", "0." and "0.0", all worth zero. A
  // field that rewrote its number at each key would lose the decimals.
  await page.getByLabel("Valeur résiduelle montant").pressSequentially("0.05");
  const [creation] = await Promise.all([
    page.waitForRequest((request) => request.method() === "POST" && request.url().endsWith("/types")),
    submit(page, "Ajouter"),
  ]);
  // The amount must leave as the number 0.05, cents intact, and not as text.
  expect(creation.postDataJSON()).toMatchObject({ nextNumberPadding: 2, defaultResidualValueAmount: 0.05 });
  await row("Boulangerie").getByTitle("Voir les catégories de Boulangerie").click();

  await page.getByText("Aucune catégorie", { exact: true }).waitFor();
  await page.getByRole("button", { name: "Ajouter une catégorie" }).first().click();
  // The parent is already chosen, because the dialog was opened from this type's categories.
  expect(
    await page
      .getByRole("dialog")
      .getByLabel(/^Type parent/)
      .innerText(),
  ).toBe("Boulangerie");
  await page.getByLabel(/^Nom de la catégorie/).fill("Fours");
  await page.getByLabel("Garantie par défaut (mois)").fill("18");
  await submit(page, "Ajouter");
  await press(page, "Actions catégorie Fours");
  await page.getByRole("menuitem", { name: "Modifier" }).click();
  expect(await page.getByLabel("Garantie par défaut (mois)").inputValue()).toBe("18");
  await page.getByLabel("Garantie par défaut (mois)").fill("");
  const [change] = await Promise.all([
    page.waitForRequest((request) => request.method() === "PATCH"),
    submit(page, "Modifier"),
  ]);
  // An emptied warranty is sent as 0; leaving it out of the change would keep the 18 months.
  expect(change.postDataJSON()).toMatchObject({ name: "Fours", defaultWarrantyMonths: 0 });
  // The address of the change ends with the category's identifier, which the template needs below.
  const categoryId = Number(change.url().split("/").at(-1));
  await page.getByText("Catégorie modifiée.").waitFor();

  await openPage(page, "champs-personnalises");
  await press(page, "Ajouter un champ");
  await page.getByLabel(/^Nom du champ/).fill("Puissance");
  await page.getByLabel(/^Clé technique/).fill("puissance_kw");
  await choose(page, /^Type de champ/, "Nombre");
  await choose(page, /^Catégorie/, "Fours · Boulangerie");
  await submit(page, "Ajouter");
  await page.getByText("puissance_kw · Nombre · Fours").waitFor();

  await openPage(page, "import-export");
  const template = await download(page, "Télécharger le modèle Excel");
  const sheet = template.workbook.Sheets.Import ?? expect.fail("No sheet to fill");
  // Writes one asset into row 2, under the headings: name, type and category from column A, date
  // and price from column K. A second call overwrites the same cells, so the corrected file still
  // holds a single asset.
  const checkFilled = async (price: string) => {
    utils.sheet_add_aoa(sheet, [["Four à pain", "", "", "Boulangerie", categoryId]], { origin: "A2" });
    utils.sheet_add_aoa(sheet, [["15/01/2026", price]], { origin: "K2" });
    const buffer = write(template.workbook, { type: "buffer" });
    await page.getByLabel("Fichier Excel").setInputFiles({ name: template.name, mimeType: "", buffer });
    await press(page, "Vérifier le fichier");
  };
  await checkFilled("cher");
  // The error has to point to the row of the sheet, and the data stand in row 2.
  await row("« Prix achat » doit être un nombre.").getByRole("cell", { name: "2", exact: true }).waitFor();
  // Spaces between the thousands are accepted: the export further down gives the number 4,200,000.
  await checkFilled("4 200 000");
  await press(page, "Importer le fichier");
  await page.getByText("1 ligne(s) importée(s).").waitFor();

  const exported = await download(page, "Exporter Excel");
  expect([template.name, exported.name]).toEqual(["modele-import-assets.xlsx", "assets.xlsx"]);
  // The code joins the prefix, four digits and a number filled to the chosen length of 2, hence
  // "01" for the type's first asset.
  expect(utils.sheet_to_json(exported.workbook.Sheets.Assets ?? {})[0]).toMatchObject({
    Code: expect.stringMatching(/^BLG-\d{4}-01$/),
    Catégorie: "Fours",
    "Prix achat": 4_200_000,
  });

  await openPage(page, "natures");
  await row("Boulangerie").getByRole("link", { name: "1 asset" }).waitFor();
  await press(page, "Actions type Boulangerie");
  await page.getByRole("menuitem", { name: "Désactiver" }).click();
  await press(page, "Désactiver");
  await row("Boulangerie").waitFor({ state: "detached" });
  // Deactivated types are hidden at first; one Backspace in the search box brings them into the
  // list.
  await page.getByRole("searchbox").press("Backspace");
  await row("Boulangerie").getByText("Inactif").waitFor();
});
