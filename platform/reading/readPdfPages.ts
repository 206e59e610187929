import { invalidRequest } from "@platform/core/refusal";
import type { PDFDocumentProxy } from "unpdf/pdfjs";
import { loadUnpdf } from "./loadUnpdf";
import type { PictureReader } from "./openPictureReader";

const mostPages = 200;
const mostPixels = 50_000_000;
/** A page with fewer characters may be a scan whose text layer is only a page number or the scanner's stamp. */
const shortestTextPage = 80;

/** The runs of a line that stand further apart, measured in font sizes, are in columns. */
const columnGap = 0.8;

/** A run of text on its page, in points: `y` is its baseline from the top, `size` its font size. */
export type TextRun = { text: string; left: number; right: number; y: number; size: number; font: string };

/** Only a text layer has `runs`. */
export type PageText = { text: string; isScanned: boolean; runs?: TextRun[] };

type PdfPage = Awaited<ReturnType<PDFDocumentProxy["getPage"]>>;

/** The runs of a page, and its text: a tab stands between two columns, whatever spaces the file has there. */
const readTextLayer = async (page: PdfPage) => {
  const viewport = page.getViewport({ scale: 1 });
  const runs: TextRun[] = [];
  let text = "";
  let before: TextRun | null = null;
  let space = "";
  for (const item of (await page.getTextContent()).items) {
    if (!("str" in item)) continue;
    if (item.str.trim()) {
      const [left = 0, y = 0] = viewport.convertToViewportPoint(item.transform[4], item.transform[5]);
      const run: TextRun = {
        text: item.str,
        left,
        right: left + item.width,
        y,
        size: item.height,
        font: item.fontName,
      };
      text += (before && left - before.right > columnGap * run.size ? "\t" : space) + item.str;
      runs.push(run);
      before = run;
      space = "";
    } else space = item.str;
    if (!item.hasEOL) continue;
    text += "\n";
    before = null;
    space = "";
  }
  return { text, runs };
};

/** The text layer of each page or, where it has next to none, the text of its pictures. */
export const readPdfPages = async (content: Buffer, pictures: PictureReader, onProgress: (share: number) => void) => {
  const { getDocumentProxy, extractImages } = await loadUnpdf();
  // A copy, since the library takes the bytes over.
  const pdf = await getDocumentProxy(new Uint8Array(content), { verbosity: 0, maxImageSize: mostPixels });

  const readPage = async (page: number): Promise<PageText> => {
    const { text: layer, runs } = await readTextLayer(await pdf.getPage(page));
    const layerLength = layer.trim().length;
    if (layerLength >= shortestTextPage) return { text: layer, isScanned: false, runs };

    const images = await extractImages(pdf, page, { format: "png" });
    let scanned = "";
    for (const [index, { data }] of images.entries()) {
      const report = (share: number) => onProgress((page - 1 + (index + share) / images.length) / pdf.numPages);
      scanned += await pictures.read(new Uint8Array(data), report);
    }
    const isScanned = scanned.trim().length > layerLength;
    return isScanned ? { text: scanned + layer, isScanned } : { text: layer, isScanned, runs };
  };

  try {
    if (pdf.numPages > mostPages) throw invalidRequest(`Le document ne doit pas dépasser ${mostPages} pages.`);
    const pages: PageText[] = [];
    for (let page = 1; page <= pdf.numPages; page++) {
      pages.push(await readPage(page));
      onProgress(page / pdf.numPages);
    }
    return pages;
  } finally {
    await pdf.loadingTask.destroy();
  }
};
