import { readFile } from "node:fs/promises";
import { strFromU8, unzipSync } from "fflate";
import type { Page } from "playwright";
import { expect } from "vitest";
import { productRows, type TestCell, workbookOf } from "./helpers/files/spreadsheets";
import { test } from "./helpers/journey";
import { phone } from "./helpers/testSettings";

const path = "/espace/inventaire/import";

const checkFile = async (page: Page, rows: TestCell[][], type: "xls" | "xlsx") => {
  const file = { name: `produits.${type}`, mimeType: "application/octet-stream", buffer: workbookOf(rows, type) };
  await page.getByLabel("Fichier Excel").setInputFiles(file);
  await page.getByText(file.name).waitFor();
  await page.getByRole("button", { name: "Vérifier le fichier" }).click();
};

test("the template offers the workspace’s references, and a foreign column is mapped by hand", async ({
  application,
}) => {
  const page = await application.openInEspace("hanta", path, { viewport: phone });
  const [template] = await Promise.all([
    page.waitForEvent("download"),
    page.getByRole("button", { name: "Télécharger le modèle" }).click(),
  ]);
  expect(template.suggestedFilename()).toBe("modele-import-produits-brevantil.xlsx");
  const texts = unzipSync(await readFile(await template.path()))["xl/sharedStrings.xml"];
  expect(texts && strFromU8(texts)).toContain("U — Unité");

  const [header = [], ...rows] = productRows([{ initialQuantity: 7, initialWarehouseName: "Dépôt principal" }]);
  await checkFile(page, [header.with(0, "Désignation"), ...rows], "xls");
  await page.getByText("Le nom du produit est obligatoire.").waitFor();
  await page.getByLabel(/^Nom du produit/).click();
  await page.getByRole("option", { name: "Désignation" }).click();
  await page.getByRole("button", { name: "Recalculer" }).click();
  await page.getByRole("button", { name: "Importer le fichier" }).click();
  await page.getByText("1 ligne(s) importée(s).").waitFor();
});

test("a thousand rows are imported once the broken one is mended", async ({ application }) => {
  const page = await application.openInEspace("hanta", path);
  const products: Record<string, TestCell>[] = Array(1000).fill({});
  const commit = page.getByRole("button", { name: "Importer le fichier" });

  await checkFile(page, productRows(products.with(898, { sku: "IMP-1", salePrice: -5 })), "xlsx");
  await page.getByText("999 lignes valides / 1000").waitFor();
  expect(await page.locator("tbody tr").first().innerText()).toMatch(
    /^900\s+Erreur.*supérieur ou égal à zéro\. · Cette référence interne apparaît plusieurs fois dans le fichier\./s,
  );
  expect(await commit.isDisabled()).toBe(true);

  await checkFile(page, productRows(products), "xls");
  await commit.dblclick();
  await page.getByText("1000 ligne(s) importée(s).").waitFor();
  await page.getByRole("button", { name: "Recalculer" }).click();
  await page.getByText("0 lignes valides / 1000", { exact: true }).waitFor();
  expect(await page.locator("tbody tr").count()).toBeLessThan(100);
});
