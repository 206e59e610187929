import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { ExcelImportPanel } from "./ExcelImportPanel";
import type { ImportPreview } from "./records/importPreview";

const fields = [
  { key: "name", label: "Nom", type: "string", required: true },
  { key: "salePrice", label: "Prix", type: "number" },
  { key: "active", label: "Produit actif", type: "boolean" },
] as const;

const replyOf = (validRows: number, errorRows = 0): ImportPreview => ({
  sheet: "Ventes",
  columns: ["Nom", "Rayon"],
  fields,
  mapping: { name: "Nom" },
  totalRows: validRows + errorRows,
  validRows,
  errorRows,
  preview: [{ row: 2, valid: true, item: { name: "Riz", salePrice: 10.005, active: true }, source: {}, errors: [] }],
  rows: [],
  errors: [],
});

const button = (name: string) => page.getByRole("button", { name });
const pick = (name: string) => page.getByLabelText("Fichier Excel").upload(new File(["x"], name));

test("a file is imported only when all its rows are valid, and once for each preview", async () => {
  const previewImport = vi.fn(async () => replyOf(4));
  previewImport.mockResolvedValueOnce(replyOf(0)).mockResolvedValueOnce(replyOf(3, 1));
  const created = [{ id: 1 }, { id: 2 }, { id: 3 }, { id: 4 }];
  const commitImport = vi.fn(async () => ({ ...replyOf(4), created })).mockRejectedValueOnce(new Error("Refusé."));
  const onImported = vi.fn();
  await renderInEspace(<ExcelImportPanel {...{ fields, previewImport, commitImport, onImported }} />);
  const commit = button("Importer le fichier");

  await pick("a.xlsx");
  const advice = page.getByText("Sa première ligne doit porter les noms des colonnes.");
  for (const summary of ["0 lignes valides / 0", "3 lignes valides / 4"]) {
    await button("Vérifier le fichier").click();
    await expect.element(page.getByText(summary)).toBeVisible();
    await expect.element(button("Recalculer")).toBeEnabled();
    await expect.element(commit).toBeDisabled();
    await expect.element(page.getByText("Seule la feuille « Ventes » est lue.")).toBeVisible();
    expect(advice.query() !== null).toBe(summary.startsWith("0"));
  }
  await expect.element(page.getByText("Nom : Riz · Prix : 10,005 · Produit actif : Oui")).toBeVisible();
  await expect.element(page.getByText("Colonnes qui ne seront pas importées : Rayon.")).toBeVisible();
  await button("Recalculer").click();
  await commit.click();
  await expect.element(page.getByText("Refusé.")).toBeVisible();
  await commit.click();
  await expect.element(page.getByText("4 ligne(s) importée(s).")).toBeVisible();
  await expect.element(page.getByText("4 lignes importées")).toBeVisible();
  await expect.element(commit).not.toBeInTheDocument();
  expect(onImported).toHaveBeenCalledOnce();

  await pick("b.xls");
  await expect.element(commit).not.toBeInTheDocument();
  await button("Vérifier le fichier").click();
  await expect.element(commit).toBeEnabled();
  expect(previewImport).toHaveBeenLastCalledWith(expect.objectContaining({ name: "b.xls" }), { name: "Nom" });
});
