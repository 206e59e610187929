import { readFile } from "node:fs/promises";
import { strFromU8, unzipSync } from "fflate";
import { expect } from "vitest";
import pages from "@/modules/ocr/pages";
import { letterLines, photographPaper, printPaper } from "./helpers/files/papers";
import { test } from "./helpers/journey";
import { testEveryPage } from "./helpers/testEveryPage";

const sousDomaine = "cafe-reseau";

testEveryPage("ocr", pages, { sousDomaine });

/** The paragraphs of a Word file that hold a text. */
const wordLines = (file: Buffer) => {
  const xml = strFromU8(unzipSync(file)["word/document.xml"] ?? expect.fail("Not a Word file"));
  return [...xml.matchAll(/>([^<>]+)<\/w:t>/g)].map(([, text]) => text);
};

test("bad files get their sentence, then a photo and a PDF are read and their text is taken", async ({
  application,
}) => {
  const page = await application.openInEspace("hanta", "/espace/ocr", { sousDomaine });
  const browser = page.context().browser() ?? expect.fail("No browser");
  await page.context().grantPermissions(["clipboard-read", "clipboard-write"]);

  const button = (name: string | RegExp) => page.getByRole("button", { name, exact: true });
  const drop = (name: string, mimeType: string, buffer: Buffer) =>
    page.locator("#ocr-text-upload").setInputFiles({ name, mimeType, buffer });
  const extract = async (name: string, mimeType: string, buffer: Buffer) => {
    await drop(name, mimeType, buffer);
    await page.getByText(`${name} · `).waitFor();
    await button("Extraire").click();
  };
  const download = async (name: string) => {
    const [file] = await Promise.all([page.waitForEvent("download"), button(name).click()]);
    return { name: file.suggestedFilename(), bytes: await readFile(await file.path()) };
  };
  const textOfPage = (number: number) => page.getByLabel(`Texte de la page ${number}`).inputValue();
  const linesOf = (text: string) => text.split(/\n+/);

  await drop("notes.txt", "text/plain", Buffer.from("Notes"));
  await page.getByText("Type de fichier non accepté : notes.txt.").waitFor();
  await extract("vide.pdf", "application/pdf", Buffer.alloc(0));
  await page.getByText("Ce fichier est vide.").waitFor();
  await extract("abime.pdf", "application/pdf", Buffer.from("%PDF-1.7"));
  await page.getByText("Ce fichier est endommagé et n’a pas pu être lu.").first().waitFor();

  await extract("relevé d'avril.jpg", "image/jpeg", await photographPaper(browser, letterLines, { type: "jpeg" }));
  await page.getByText("Extraction OCR terminée.").waitFor({ timeout: 60_000 });
  for (const name of ["Envoi du document", "Traitement OCR"])
    expect(await page.getByRole("progressbar", { name }).getAttribute("aria-valuenow")).toBe("100");
  const letter = await textOfPage(1);
  expect(linesOf(letter)).toEqual(letterLines);

  await button("Copier le texte OCR").click();
  await page.getByText("Texte OCR copié.").waitFor();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(letter);
  expect(await download("Télécharger le texte OCR")).toEqual({
    name: "relevé d'avril.ocr.txt",
    bytes: Buffer.from(letter),
  });
  const word = await download("Word");
  expect([word.name, wordLines(word.bytes)]).toEqual(["relevé d'avril.ocr.docx", letterLines]);

  const lease = [["Bail commercial", "Entre les parties"], ["Loyer et charges"], ["Signatures"]];
  await page.getByLabel("Langue").click();
  await page.getByRole("option", { name: "EN" }).click();
  await page.getByLabel("Profil OCR").click();
  await page.getByRole("option", { name: "Administratif" }).click();
  const upload = page.waitForRequest(/jobs\/documents\?lang=en&profile=administrative$/);
  await application.loseNextAnswer(page, (request) => request.method() === "GET" && /ocr\/jobs\//.test(request.url()));
  await extract("bail.pdf", "application/pdf", await printPaper(browser, lease));
  await upload;

  await button(/^Page 2/).click();
  expect(await textOfPage(2)).toBe("Loyer et charges");
  expect(await page.locator("dd").allInnerTexts()).toEqual(["3", "4", "9", "63", "9", "PDF natif", "Non"]);
  await button("Afficher").click();
  const tree = await page.getByRole("tree", { name: "Données OCR" }).innerText();
  expect(tree).toContain("pdf-native");
  expect(tree).not.toContain("tokens");
  expect(linesOf(String((await download("Télécharger le texte OCR")).bytes))).toEqual(lease.flat());
  expect(wordLines((await download("Word")).bytes)).toEqual(lease.flat());
});
