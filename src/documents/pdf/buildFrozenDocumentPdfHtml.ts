import { fontFaceKey, pdfFontVersion } from "../fonts/pdfFontFaces";
import { escapeHtml } from "../model/escapeHtml";
import { pageHeightMm, pageWidthMm, pdfContractVersion } from "../records/pdfContract";
import { embedFaces, facesInUse, loadFaces } from "./snapshot/fonts";
import { freezePdfTextLines, withinSizeLimit } from "./snapshot/freezePdfTextLines";
import { createFrozenCopy } from "./snapshot/frozenCopy";
import { embedImages } from "./snapshot/images";
import { findPagesLayer, findPreview, readAsPrinted, withDescendants } from "./snapshot/previewLayer";
import { createResourceEmbedder } from "./snapshot/resources";
import { matchingStyleRules, readPageRules } from "./snapshot/styleRules";

/** One self-contained HTML document, from which the server prints the pages exactly as the preview shows them. */
export type FrozenPdfHtml = string;

/** The box of the pages layer and of every element in it, relative to the layer, in CSS pixels at scale 1. */
export type LayoutSignature = {
  version: 2;
  nodeCount: number;
  rects: { left: number; top: number; width: number; height: number }[];
};

const paginationLimitMs = 30_000;

const sheetBox = `width:${pageWidthMm}mm;min-width:${pageWidthMm}mm;margin:0;padding:0;`;
const sheetRules = `@page{size:${pageWidthMm}mm ${pageHeightMm}mm;margin:0;}
html,body{${sheetBox}background:#ffffff;}
body{display:block;}
.document-pdf-root{display:block;${sheetBox}}`;

/**
 * Freezes the one preview at or under `root`, which must not change meanwhile. It refuses rather than degrades:
 * whatever the server couldn't reproduce rejects with a sentence for the person.
 */
export const buildFrozenDocumentPdfHtml = async (root: Element, title: string): Promise<FrozenPdfHtml> => {
  if (!title || title !== title.trim()) throw new Error("Le titre canonique du PDF est invalide.");
  const { lang } = document.documentElement;
  if (!lang || lang !== lang.trim()) throw new Error("La langue canonique du document est requise pour l’export PDF.");

  const preview = findPreview(root);
  await waitForPagination(preview);
  const layer = findPagesLayer(preview);
  const faces = facesInUse(preview);
  await loadFaces(faces);

  const pageRules = readPageRules();
  const embed = createResourceEmbedder();
  const [fontRules, styleRules, imageSources] = await Promise.all([
    embedFaces(faces, pageRules, embed),
    matchingStyleRules(root, pageRules, embed),
    embedImages(layer),
  ]);

  // Nothing waits from here on, so the copy, its signature and its lines describe the same pages.
  const { signature, markup, frozenRules, pageCount } = readAsPrinted(layer, () => ({
    signature: measureLayoutSignature(layer),
    ...createFrozenCopy(root, layer, imageSources),
  }));

  const contents = {
    "fontsource-version": pdfFontVersion,
    fonts: escapeHtml(faces.map(fontFaceKey).join(",")),
    "image-count": imageSources.length,
    "page-count": pageCount,
  };
  const version = { "contract-version": pdfContractVersion };
  const metas = { ...version, "page-width-mm": pageWidthMm, "page-height-mm": pageHeightMm, ...contents };
  const attributes = {
    ready: "pending",
    ...version,
    ...contents,
    "layout-signature": escapeHtml(JSON.stringify(signature)),
  };
  // A stored font name or colour reaches this text: it must not be able to close the style element.
  const style = [fontRules, styleRules, frozenRules, sheetRules].join("\n").replaceAll("</", "<\\/");

  const snapshot = [
    `<!doctype html>\n<html lang="${escapeHtml(lang)}"><head><meta charset="utf-8">`,
    ...Object.entries(metas).map(([name, value]) => `<meta name="document-pdf-${name}" content="${value}">`),
    `<title>${escapeHtml(title)}</title><style>${style}</style></head><body><div class="document-pdf-root"`,
    ...Object.entries(attributes).map(([name, value]) => ` data-document-pdf-${name}="${value}"`),
    `>${markup}</div></body></html>`,
  ].join("");
  return freezePdfTextLines(root, withinSizeLimit(snapshot, "Le HTML PDF"));
};

const waitForPagination = (preview: Element) =>
  new Promise<void>((resolve, reject) => {
    const finish = (failure: string | null) => {
      observer.disconnect();
      clearTimeout(timer);
      if (failure) reject(new Error(failure));
      else resolve();
    };
    const check = () => {
      const failure = preview.getAttribute("data-document-layout-error");
      if (failure || preview.getAttribute("data-document-layout-ready") === "true") finish(failure);
    };
    const timer = setTimeout(finish, paginationLimitMs, "La pagination canonique du document n’est pas terminée.");
    const observer = new MutationObserver(check);
    observer.observe(preview, { attributeFilter: ["data-document-layout-error", "data-document-layout-ready"] });
    check();
  });

const measureLayoutSignature = (layer: Element): LayoutSignature => {
  const origin = layer.getBoundingClientRect();
  if (origin.width <= 0 || origin.height <= 0) {
    throw new Error("La couche canonique du document possède une géométrie invalide.");
  }
  const round = (pixels: number) => Math.round(pixels * 1000) / 1000;
  const rects = withDescendants(layer).map((node) => {
    const { left, top, width, height } = node.getBoundingClientRect();
    return {
      left: round(left - origin.left),
      top: round(top - origin.top),
      width: round(width),
      height: round(height),
    };
  });
  return { version: 2, nodeCount: rects.length, rects };
};
