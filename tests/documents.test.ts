import { readFile } from "node:fs/promises";
import { demo } from "@platform/core/demo";
import { demoPicture } from "@platform/core/demoPicture";
import type { Page } from "playwright";
import { expect } from "vitest";
import { cvModelIds } from "@/documents/model/cvModelCatalog";
import { documentModels } from "@/documents/records/documentModels";
import { markupRanFlag } from "@/documents/samples/hostileCv";
import type { Application } from "./helpers/application";
import { pdfFaults } from "./helpers/files/pdfFaults";
import { test } from "./helpers/journey";
import { applicationUrl, phone } from "./helpers/testSettings";

/** A browser of Hanta's, who last opened the Café: the workspace that has the CV module. */
const openAtTheCafe = async ({ openBrowser, signIn }: Application) => {
  const page = await openBrowser();
  await signIn(page, "hanta");
  await page.addInitScript(`localStorage.setItem("brevantil:espaceActive:${demo.hanta}", "${demo.cafe}")`);
  return page;
};

const show = (page: Page, query: string) => page.goto(`${applicationUrl}/kit/documents?${query}`);

const askForPdf = (page: Page) => page.getByRole("button", { name: "Télécharger le PDF" }).click();

const download = async (page: Page) => {
  const [file] = await Promise.all([page.waitForEvent("download", { timeout: 45_000 }), askForPdf(page)]);
  return { name: file.suggestedFilename(), bytes: await readFile(await file.path()) };
};

const models = [...cvModelIds, ...documentModels.map(({ model }) => `lettre-${model}`)];

test.for(models)(
  "the PDF of %s is its preview, line for line",
  { concurrent: true },
  async (model, { application }) => {
    const page = await openAtTheCafe(application);
    await show(page, `model=${model}&sample=long`);
    expect(await pdfFaults(page, (await download(page)).bytes)).toEqual([]);

    await page.getByRole("combobox", { name: "Exemple" }).click();
    await page.getByRole("option", { name: "hostile" }).click();
    await page.getByText("Anticonstitutionnellement").first().waitFor({ state: "attached" });
    expect(await pdfFaults(page, (await download(page)).bytes)).toEqual([]);
    expect(await page.evaluate((flag) => flag in document.body.dataset, markupRanFlag)).toBe(false);
  },
);

test("a phone’s reduced preview with a stored photo gives the full-size PDF", async ({ application }) => {
  const page = await openAtTheCafe(application);
  await page.setViewportSize(phone);
  const cv = `model=classique&sample=long&photo=${demoPicture(application.platform.store, "tasmio", "hanta")}`;
  await show(page, `${cv}&zoom=0.45`);
  const { name, bytes } = await download(page);
  expect(name).toBe("Cv de classique long.pdf");

  await show(page, cv);
  await page.locator("[data-document-layout-ready=true]").waitFor();
  expect(await pdfFaults(page, bytes)).toEqual([]);
});

test("a missing picture and a refused PDF each give their sentence, and no file", async ({ application }) => {
  const page = await openAtTheCafe(application);
  const files: string[] = [];
  page.on("download", (file) => files.push(file.suggestedFilename()));

  await show(page, "photo=tasmio/absente.png");
  await askForPdf(page);
  await page.getByText("L’image du document « Photo » n’a pas pu être décodée").waitFor();

  await show(page, "sample=short");
  for (const [step, status, sentence] of [
    ["request", "402", "Il ne reste pas assez de crédits dans cet espace."],
    ["file", "500", "Le téléchargement PDF a échoué (500) : Le PDF n’a pas pu être créé."],
  ] as const) {
    await fetch(`${application.platform.url}/printer`, { method: "POST", body: new URLSearchParams({ step, status }) });
    await askForPdf(page);
    await page.getByText(sentence).waitFor();
  }
  expect(files).toEqual([]);
});

test("a page without a document loads none of the documents’ fonts", async ({ application }) => {
  const page = await application.openInEspace("hanta", "/espace/lieux");
  await page.getByText("Boutique d’Analakely").first().waitFor();
  const families = await page.evaluate(() => [...new Set([...document.fonts].map(({ family }) => family))]);
  expect(families).toEqual(["Inter Variable"]);
});
