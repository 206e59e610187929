import { useState } from "react";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { FileDropZone } from "./FileDropZone";
import { VerificationDocumentsInput } from "./VerificationDocumentsInput";

const fileOf = (name: string, type: string, size = 1536) => new File([new Uint8Array(size)], name, { type });
const pdf = (name: string, size?: number) => fileOf(name, "application/pdf", size);
const notes = fileOf("notes.txt", "text/plain");

/** As a drop does, so that the browser's own dialog sorts nothing out. */
const drop = (files: File[]) => {
  const dataTransfer = new DataTransfer();
  for (const file of files) dataTransfer.items.add(file);
  const area = document.querySelector("[role=button]");
  area?.dispatchEvent(new DragEvent("drop", { bubbles: true, cancelable: true, dataTransfer }));
};

test("a refused file says why, and the others are taken", async () => {
  const onFile = vi.fn();
  await render(<FileDropZone id="pieces" label="Pièces" accept=".pdf" maxFiles={2} onFile={onFile} />);
  drop([notes, pdf("un.pdf"), pdf("deux.pdf"), pdf("trois.pdf")]);
  const alert = page.getByRole("alert");
  await expect.element(alert).toHaveTextContent("Type de fichier non accepté : notes.txt.");
  await expect.element(alert).toHaveTextContent("2 fichiers au plus à la fois ; non ajoutés : trois.pdf.");
  expect(onFile.mock.calls.map(([files]) => files.map(({ name }: File) => name))).toEqual([["un.pdf", "deux.pdf"]]);
});

test("a zone for one file hands over a file, filtered by the end of its name where no type is known", async () => {
  const onFile = vi.fn();
  await render(<FileDropZone id="import" label="Import" accept=".xlsx" onFile={onFile} />);
  drop([notes, fileOf("produits.xlsx", ""), fileOf("stock.xlsx", "")]);
  await expect
    .element(page.getByRole("alert"))
    .toHaveTextContent("Un seul fichier à la fois ; non ajoutés : stock.xlsx.");
  expect(onFile.mock.calls).toEqual([[expect.objectContaining({ name: "produits.xlsx" })]]);
});

test("the same file, corrected, can be picked again through the label", async () => {
  await render(<FileDropZone id="import" label="Import" />);
  const input = document.querySelector("input");
  await userEvent.upload(page.getByLabelText("Import"), pdf("stock.pdf"));
  expect(input?.value).toContain("stock.pdf");
  document.querySelector("label")?.click();
  // The browser tells of no change while it holds the same path.
  expect(input?.value).toBe("");
});

test("supporting documents keep to their limits and stay when others are refused", async () => {
  const Documents = () => {
    const [documents, setDocuments] = useState<File[]>([]);
    return <VerificationDocumentsInput label="Justificatifs" documents={documents} onChange={setDocuments} />;
  };
  await render(<Documents />);
  const list = page.getByRole("list", { name: "Justificatifs ajoutés" });

  const first = pdf("bail.pdf");
  drop([first, pdf("patente.pdf", 100)]);
  await expect.element(list).toHaveTextContent("bail.pdf2 KoRetirerpatente.pdf1 KoRetirer");

  drop([first, pdf("trop-lourd.pdf", 5 * 1024 ** 2 + 1), pdf("petit.pdf")]);
  await expect.element(page.getByText("Chaque justificatif doit faire 5 Mo maximum.")).toBeVisible();
  drop(Array.from({ length: 9 }, (_, index) => pdf(`page-${index}.pdf`)));
  await expect.element(page.getByText("Vous pouvez ajouter jusqu’à 10 justificatifs.")).toBeVisible();
  expect(list.getByRole("listitem").elements()).toHaveLength(2);

  await page.getByRole("button", { name: "Retirer bail.pdf" }).click();
  await expect.element(list).toHaveTextContent("patente.pdf1 KoRetirer");
});
