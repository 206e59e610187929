/*
 * These tests cover the product pages: creation with every tab filled, editing on a phone, a
 * refused photo, an outage and read-only access. They work through the visible form, and the
 * creation tests then read the store to see what was kept. Several values are entered wrong on
 * purpose, and the refusal that follows may come many steps later, often only on saving. Changing
 * an early value can therefore break an expectation much further down. The upload files are built
 * in memory and shared by the tests.
 */
import { articleMedia, articles, categories, units } from "@platform/areas/business/articles/articleRecords";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { expect } from "vitest";
import { test } from "./helpers/journey";
import { field, loadAddress, press } from "./helpers/steps";
import { apiUrl, phone } from "./helpers/testSettings";

/**
 * The edit test expects the preview to have a natural width of 1, so any replacement must be an
 * image one pixel wide.
 */
const pixel = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";
const picture = (name: string) => ({ name, mimeType: "image/png", buffer: Buffer.from(pixel, "base64") });
const sheet = { name: "fiche.pdf", mimeType: "application/pdf", buffer: Buffer.from("%PDF-1.4") };

test("a product is created with its unit, category, prices, photo, variants and supplier", async ({ application }) => {
  const own = ownedBy(application.platform.store, demo.epicerie);
  const page = await application.openInEspace("hanta", "/espace/produits?module=inventaire");
  await press(page, "Nouveau produit");
  await field(page, "Nom du produit").fill("Thé vert");
  // This is an existing product's reference in lower case. Nothing objects until the form is
  // saved, where the clash has to be found whatever the case.
  await field(page, "Référence interne (SKU)").fill("riz-mak-5");
  await press(page, "Créer une catégorie");
  await field(page, "Nom de la catégorie").fill("Thés");
  await field(page, "Code de la catégorie").fill("thes");
  await press(page, "Ajouter la catégorie");
  await press(page, "Créer une unité");
  await field(page, "Nom de l’unité").fill("Sachet");
  await field(page, "Code de l’unité").fill("sachet");
  // Enter in the unit's code field adds the unit. The code typed in lower case then comes back as
  // SACHET.
  await page.keyboard.press("Enter");
  await page.getByText("Sachet (SACHET)").waitFor();

  await press(page, "Prix");
  await field(page, "Prix de vente").fill("1.25.0");
  // What can't be read as a price keeps its tab open.
  await press(page, "Variantes");
  await page.getByText("Écrivez 12500 ou 12,5.").waitFor();
  // Keys go to whatever has the focus, so the click comes first. Without Control+A, 1250 would be
  // added to the unreadable text instead of replacing it.
  await field(page, "Prix de vente").click();
  await page.keyboard.press("Control+A");
  await page.keyboard.type("1250");
  await field(page, "Coût d’achat").fill("1000");
  // The margin is 1250 − 1000 = 250, and 250 / 1250 is 20 % of the sale price.
  await page.getByText("250 Ar (20 % du prix de vente)").waitFor();
  await press(page, "Variantes");
  // Each variant repeats the same labels, so last() picks the newest one. Both get the SKU THE-M
  // to provoke the refusal further down, and "1.250" must be read as 1250, with the point grouping
  // thousands.
  for (const label of ["Menthe", "Jasmin"]) {
    await press(page, "Ajouter une variante");
    await field(page, "Nom de la variante").last().fill(label);
    await field(page, "SKU de la variante").last().fill("THE-M");
    await field(page, "Prix de vente").last().fill("1.250");
  }
  await press(page, "Fournisseurs");
  // The supplier is left as it was added. The stored product must still mark it as preferred,
  // since it is the only one.
  await press(page, "Ajouter un fournisseur");
  await press(page, "Médias");
  await page.getByLabel("Photo principale du produit").setInputFiles(picture("face.png"));
  await page.getByLabel("Galerie et documents techniques").setInputFiles([picture("dos.png"), sheet]);
  // The main photo and one gallery picture make two; the PDF isn't counted as an image.
  await page.getByText("2 image(s) en attente de création").waitFor();

  // Closing loses nothing, and each refusal opens the tab that holds its cause.
  await page.getByRole("dialog").getByRole("button", { name: "Fermer" }).click();
  await press(page, "Nouveau produit");
  await press(page, "Enregistrer");
  await page.getByRole("dialog").getByText("Variante 2, SKU : déjà utilisé par une autre variante.").waitFor();
  await field(page, "SKU de la variante").last().fill("THE-J");
  await press(page, "Enregistrer");
  await page.getByRole("dialog").getByText("Un autre produit porte déjà cette référence interne (SKU).").waitFor();
  // Two refusals have passed, and neither may have left a product behind.
  expect(own(articles).find({ name: "Thé vert" })).toBeUndefined();
  // The field is found by its focus alone, which proves that the refusal moved the focus to the
  // reference.
  await page.locator("input:focus").fill("THE-VERT");
  // The double click stands for an impatient user. The single row and the three media checked
  // below show that it saves only once.
  await page.getByRole("button", { name: "Enregistrer" }).dblclick();
  await page.getByText("Produit enregistré.").waitFor();

  await page.getByRole("searchbox").fill("the-vert");
  await expect.poll(() => page.locator("tbody tr").allInnerTexts()).toEqual([expect.stringContaining("Thé vert")]);
  // Only the listed properties are compared, but arrays must have the same length: exactly two
  // variants and one supplier. The category and unit are looked up by their upper-case codes,
  // although they were typed in lower case.
  expect(own(articles).find({ sku: "THE-VERT" })).toMatchObject({
    categoryId: own(categories).find({ code: "THES" })?.categoryId,
    unitId: own(units).find({ code: "SACHET" })?.id,
    salePrice: 1250,
    costPrice: 1000,
    imageUrl: own(articleMedia).find({ fileName: "face.png" })?.path,
    catalog: { variants: [{ sku: "THE-M", salePrice: 1250 }, { sku: "THE-J" }], suppliers: [{ preferred: true }] },
  });
  // This fixes the number of media and their order: main photo first, then the gallery in the
  // order it was chosen.
  expect(own(articleMedia).all()).toMatchObject(["face.png", "dos.png", "fiche.pdf"].map((fileName) => ({ fileName })));
  // Closing the form kept its content earlier; a successful save must clear it.
  await press(page, "Nouveau produit");
  expect(await field(page, "Nom du produit").inputValue()).toBe("");
});

test("a product and its gallery are edited on a phone", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/produits/1?module=inventaire", { viewport: phone });
  const dialog = page.getByRole("dialog", { name: "Modifier le produit" });
  const media = (fileName: string) => dialog.getByRole("listitem").filter({ hasText: fileName });
  await field(page, "Nom du produit").fill("Riz Makalioka extra 5 kg");
  // At phone width the tabs are reached through a menu.
  await dialog.getByRole("button", { name: "Menu" }).click();
  await page.getByRole("menuitem", { name: "Médias" }).click();

  await page.getByLabel("Galerie et documents techniques").setInputFiles([picture("a.png"), picture("b.png"), sheet]);
  await media("b.png").getByRole("button", { name: "Définir comme photo principale" }).click();
  await media("b.png").getByText("Photo principale", { exact: true }).waitFor();
  // The width is 0 until the image has loaded, hence the poll. A result of 1 shows that the
  // preview really displays the uploaded picture.
  await expect
    .poll(() => dialog.getByAltText("Aperçu").evaluate((image: HTMLImageElement) => image.naturalWidth))
    .toBe(1);
  await media("a.png").getByRole("button", { name: "Supprimer" }).click();
  await media("a.png").waitFor({ state: "detached" });
  // The wait has to be set up before the press, or a quick download could be missed. It is awaited
  // only afterwards, because nothing downloads until then.
  const download = page.waitForEvent("download");
  await press(page, "Télécharger le document PDF");
  expect((await download).suggestedFilename()).toBe("fiche.pdf");

  await press(page, "Enregistrer les modifications");
  await page.getByText("Produit mis à jour.").waitFor();
  await page.waitForURL(/\/espace\/produits\?module=inventaire$/);
  await page.getByRole("searchbox").fill("extra");
  // Opening the product again from the list shows that the new name was saved, not merely left in
  // the form.
  await press(page, "RIZ-MAK-5");
  expect(await field(page, "Nom du produit").inputValue()).toBe("Riz Makalioka extra 5 kg");
});

test("a photo that the platform refuses is named, and the product is created once", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/produits/nouveau?module=ventes");
  await field(page, "Nom du produit").fill("Thé vert");
  // Closing a form that has content asks first, and staying must keep the name already typed.
  await press(page, "Fermer");
  await press(page, "Rester");
  // A hand-held scanner ends each code with Enter.
  await field(page, "Référence interne (SKU)").pressSequentially("THE-VERT\n");
  await press(page, "Médias");
  // The name and type say PNG but the content is no image. The form accepts it, so the refusal
  // comes only when the platform receives it.
  await page.getByLabel("Photo principale du produit").setInputFiles({ ...picture("a.png"), buffer: Buffer.from("?") });
  await page.getByAltText("Aperçu").waitFor();
  await press(page, "Enregistrer");
  await page
    .getByText(/Produit créé, mais certains médias n’ont pas été enregistrés\s: Choisissez un fichier/)
    .waitFor();
  await page.waitForURL(/\/espace\/produits\?module=ventes$/);
  // The product stays although its photo failed, and it must exist once only.
  expect(ownedBy(application.platform.store, demo.epicerie)(articles).where({ name: "Thé vert" })).toHaveLength(1);
});

test("during an outage the list keeps its rows, and a product’s page can be tried again", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/produits?module=inventaire");
  const retry = page.getByRole("button", { name: "Réessayer" });
  // The list has to be loaded before the requests are cut, or there would be no rows to keep.
  await page.getByText("Beurre doux 200 g").waitFor();
  await page.route(`${apiUrl}/business-references/**`, (route) => route.abort());
  await page.getByRole("searchbox").fill("riz");
  await retry.waitFor();
  // "riz" wouldn't match this row. It is still there because the failed search leaves the previous
  // result in place.
  expect(await page.getByText("Beurre doux 200 g").count()).toBe(1);

  await loadAddress(page, "/espace/produits/1");
  await page.getByText("Chargement du produit impossible").waitFor();
  // The requests must get through again before the retry, or it would fail like the first attempt.
  await page.unrouteAll();
  await retry.click();
  await field(page, "Nom du produit").waitFor();
});

// Each pair gives an address and the text expected there. The third has an encoded slash, so its
// reference decodes to "../moves" and must be refused as invalid; 9999 is well formed but matches
// no product.
test.for([
  ["/espace/produits/1?module=wifi", "Consultez les informations de cette référence partagée."],
  ["/espace/produits/nouveau", "Création non autorisée"],
  ["/espace/produits/..%2Fmoves", "La référence produit est invalide."],
  ["/espace/produits/9999", "Ce produit n’existe pas."],
] as const)("a member who may only read opens %s", async ([path, text], { application }) => {
  const page = await application.openInEspace("mamy", path);
  await page.getByText(text).waitFor();
  // Counted once the text is visible, so an absent dialog means that no form is offered, not that
  // the page is still loading.
  expect(await page.getByRole("dialog").count()).toBe(0);
});
