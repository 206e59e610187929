import { loadUnpdf } from "@platform/reading/loadUnpdf";
import type { Page } from "playwright";
import { pdfFontFamilies } from "@/documents/fonts/pdfFontFaces";

/** A piece of text that stands on one line of a page; `top` and `bottom` in CSS pixels from the page's top. */
type ShownLine = { text: string; top: number; bottom: number };
type PrintedText = { text: string; left: number; baseline: number };

const pixelsPerPoint = 96 / 72;

/** Letters and digits only: a PDF has no spaces of its own, and draws ligatures and capitals as other characters. */
const letters = (text: string) =>
  text
    .normalize("NFKD")
    .toLowerCase()
    .replace(/[^a-z0-9]/g, "");

/** How a PDF, read back by another reader, differs from the preview that `page` shows at zoom 1. */
export const pdfFaults = async (page: Page, pdf: Buffer) => {
  const [shown, printed] = await Promise.all([readPreview(page), readPdf(pdf)]);
  if (shown.length !== printed.length) return [`${printed.length} pages instead of ${shown.length}`];
  return [
    ...shown.flatMap((lines, index) =>
      pageFaults(lines, printed[index] ?? []).map((fault) => `page ${index + 1}: ${fault}`),
    ),
    ...fontFaults(pdf.toString("latin1")),
  ];
};

const pageFaults = (lines: ShownLine[], printed: PrintedText[]) => {
  const misplaced = lines.filter(({ text, top, bottom }) => {
    const onLine = printed.filter(({ baseline }) => baseline > (top + bottom) / 2 && baseline < bottom + 1);
    const row = onLine.sort((a, b) => a.left - b.left).map(({ text }) => text);
    return !letters(row.join("")).includes(letters(text));
  });
  // Digits are left out of the count: the numbers of a list are in the PDF, but in no text node.
  const count = (texts: { text: string }[]) =>
    letters(texts.map(({ text }) => text).join("")).replace(/\d/g, "").length;
  return [
    ...misplaced.map(({ text }) => `not on its line: "${text}"`),
    ...(count(printed) === count(lines) ? [] : [`${count(printed)} letters instead of ${count(lines)}`]),
  ];
};

const fontFaults = (source: string) => {
  const described = source.match(/\/Type \/FontDescriptor/g)?.length ?? 0;
  const embedded = source.match(/\/FontFile[23]? |\/Subtype \/Type3/g)?.length ?? 0;
  const names = [...source.matchAll(/\/FontName \/(?:[A-Z]{6}\+)?(\S+)/g)].map(([, name]) => name ?? "");
  const ownFamily = new RegExp(`^(${pdfFontFamilies.join("|").replaceAll(" ", "")})`);
  return [
    ...(embedded > 0 && embedded >= described ? [] : ["a font is not embedded"]),
    ...names.filter((name) => !ownFamily.test(name)).map((name) => `a font of the machine: ${name}`),
  ];
};

/** The texts of each page, with their place. */
export const readPdf = async (pdf: Buffer): Promise<PrintedText[][]> => {
  const { getDocumentProxy } = await loadUnpdf();
  const reader = await getDocumentProxy(new Uint8Array(pdf));
  const pages = Array.from({ length: reader.numPages }, async (_, index) => {
    const page = await reader.getPage(index + 1);
    const { height } = page.getViewport({ scale: 1 });
    return (await page.getTextContent()).items
      .filter((item) => "str" in item)
      .map(({ str, transform: [, , , , x, y] }) => ({ text: str, left: x, baseline: (height - y) * pixelsPerPoint }));
  });
  return Promise.all(pages);
};

const readPreview = (page: Page): Promise<ShownLine[][]> =>
  page.locator("[data-document-visible-page]").evaluateAll((sheets) =>
    sheets.map((sheet) => {
      const lines: ShownLine[] = [];
      const sheetTop = sheet.getBoundingClientRect().top;
      const walker = document.createTreeWalker(sheet, NodeFilter.SHOW_TEXT);
      const range = document.createRange();
      for (let node = walker.nextNode(); node; node = walker.nextNode()) {
        let line: ShownLine | undefined;
        for (const { 0: character, index } of (node.textContent ?? "").matchAll(/\S/gu)) {
          range.setStart(node, index);
          range.setEnd(node, index + character.length);
          const { top, bottom, height } = range.getBoundingClientRect();
          if (height === 0) continue;
          if (!line || Math.abs(top - sheetTop - line.top) > height / 2) {
            line = { text: "", top: top - sheetTop, bottom: bottom - sheetTop };
            lines.push(line);
          }
          line.text += character;
        }
      }
      return lines;
    }),
  );
