import { readFile } from "node:fs/promises";
import {
  addInvoice,
  cancelInvoice,
  invoices,
  issueInvoice,
  readInvoice,
} from "@platform/areas/business/commercial/invoices";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { now } from "@platform/core/time";
import type { Page } from "playwright";
import { expect } from "vitest";
import type { Application } from "./helpers/application";
import { pdfFaults, readPdf } from "./helpers/files/pdfFaults";
import { test } from "./helpers/journey";
import { desk, phone } from "./helpers/testSettings";

const authorIn = ({ platform }: Application) => ({
  own: ownedBy(platform.store, demo.epicerie),
  utilisateurId: demo.hanta,
  date: now(),
});

/** Each line is 3 × 1 000 Ar, less 5 %, plus 20 % of tax: 3 420 Ar. */
const issue = (application: Application, lineCount: number, notes: string) => {
  const author = authorIn(application);
  const price = { articleId: null, quantity: 3, unitPrice: 1000, discountRate: 5, taxId: 1 };
  const lines = Array.from({ length: lineCount }, (_, index) => ({
    ...price,
    description: `Panier garni n° ${index + 1}\nà livrer`,
  }));
  const input = {
    partnerId: 10,
    issueDate: "2020-03-01",
    dueDate: null,
    notes,
    lines,
    currency: "MGA",
    autoSave: false,
  };
  return `/espace/facturation/factures/${issueInvoice(author, addInvoice(author, readInvoice(author, input))).id}`;
};

const download = async (page: Page) => {
  const press = page.getByRole("button", { name: "Télécharger PDF" }).click();
  const [file] = await Promise.all([page.waitForEvent("download", { timeout: 45_000 }), press]);
  return { name: file.suggestedFilename(), bytes: await readFile(await file.path()) };
};

const pageTexts = async (pdf: Buffer) =>
  (await readPdf(pdf)).map((texts) =>
    texts
      .map(({ text }) => text)
      .join("")
      .replace(/\s/g, ""),
  );

const logoOf = (page: Page) => page.locator("[data-document-visible-page]").getByRole("img", { name: "Logo" });

test("an invoice of 100 lines with a logo is printed as previewed, its totals whole", async ({ application }) => {
  const page = await application.openInEspace("hanta", issue(application, 100, "Merci."), { viewport: desk });
  await page.locator("[data-document-layout-ready=true]").waitFor();
  await page.locator("input[type=file]").setInputFiles("public/images/cv-models/rubis.png");
  await page.getByRole("button", { name: "Valider l’image" }).click();
  await logoOf(page).waitFor();

  const { name, bytes } = await download(page);
  expect(name).toBe("Facture-FAC-2020-0001.pdf");
  expect(await pdfFaults(page, bytes)).toEqual([]);
  expect(bytes.toString("latin1")).toMatch(/\/Subtype \/Image\s+\/Width 900\s+\/Height 300/);
  expect((await readPdf(bytes)).flat().filter(({ text }) => text === "à livrer")).toHaveLength(100);
  const pages = await pageTexts(bytes);
  expect(pages.length).toBeGreaterThan(2);
  for (const text of ["ÉpicerieHanta", "Analakely", "Antananarivo", "+261202210045", "HôtelLesJacarandas"])
    expect(pages[0]).toContain(text);
  for (const text of pages.slice(1)) expect(text).toMatch(/^DescriptionQtéPUTotal/);
  expect(pages.at(-1)?.replaceAll("Ar", "")).toContain("Sous-total300000Remise-15000Taxes57000Total342000");

  const author = authorIn(application);
  const printed = author.own(invoices).find({ number: "FAC-2020-0001" });
  if (printed) cancelInvoice(author, printed);
  await page.getByRole("button", { name: "Télécharger PDF" }).click();
  await page.getByText("Ce document vient de changer.").waitFor();
  await page.locator("[data-document-visible-page]").getByText("Annulée").waitFor();

  await page.reload();
  await logoOf(page).waitFor();
  await page.evaluate((owner) => localStorage.setItem("facturation:invoice-logo-espace", owner), String(demo.cafe));
  await page.reload();
  await page.locator("[data-document-layout-ready=true]").waitFor();
  expect(await logoOf(page).count()).toBe(0);
});

test("on a phone, notes longer than a page are printed to their end", async ({ application }) => {
  const notes = Array.from({ length: 80 }, (_, index) => `Condition ${index + 1}.`).join("\n");
  const page = await application.openInEspace("hanta", issue(application, 4, notes), { viewport: phone });
  await page.locator("[data-document-layout-ready=true]").waitFor();
  const pages = await pageTexts((await download(page)).bytes);
  expect(pages.length).toBeGreaterThan(1);
  expect(pages.join("").match(/Condition\d+/g)).toHaveLength(80);
});
