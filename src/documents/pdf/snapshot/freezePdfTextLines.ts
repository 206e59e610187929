/*
 * Measures where the live preview breaks each text block into lines, then parses the snapshot's
 * markup and replaces the content of the matching blocks with one non-wrapping span per line.
 * Blocks are paired by node index: a position in the live pages layer has to equal the index
 * attribute that the snapshot carries. A block that is absent from the snapshot, or whose text has
 * another length, stops the export, and the rewritten HTML must still fit the byte limit.
 */
import { copyTextRange, textLength, textSpans } from "../../preview/textRanges";
import { pdfMaxHtmlBytes } from "../../records/pdfContract";
import { findPagesLayer, findPreview, readAsPrinted, setImportant, withDescendants } from "./previewLayer";
import { type FrozenTextFlow, measureTextFlows } from "./textFlows";

const purpose = "figer les lignes PDF";
const nodeIndexAttribute = "data-document-pdf-node-index";

/** Rewrites the text blocks of a snapshot as lines that never wrap, cut where the live preview under `root` cuts them. */
export const freezePdfTextLines = (root: Element, snapshot: string): string => {
  const liveLayer = findPagesLayer(findPreview(root, purpose));
  const flows = readAsPrinted(liveLayer, () => measureTextFlows(liveLayer));
  if (flows.length === 0) throw new Error("Aucun flux texte canonique n’a pu être figé pour le PDF.");

  const parsed = new DOMParser().parseFromString(snapshot, "text/html");
  const roots = parsed.querySelectorAll(".document-pdf-root");
  const [pdfRoot] = roots;
  if (!pdfRoot || roots.length > 1) {
    throw new Error(`Le document exporté doit contenir exactement une racine PDF, ${roots.length} trouvée(s).`);
  }
  const layer = findPagesLayer(findPreview(pdfRoot, purpose));
  // Keys are attribute strings, hence `String(flow.nodeIndex)` below. The map is filled before a
  // block is rewritten, so each lookup finds a node of the parsed snapshot and not a line made
  // here.
  const nodes = new Map(withDescendants(layer).map((node) => [node.getAttribute(nodeIndexAttribute), node]));
  for (const flow of flows) {
    const block = nodes.get(String(flow.nodeIndex));
    if (!(block instanceof HTMLElement)) {
      throw new Error(`Le nœud texte canonique ${flow.nodeIndex} est absent du clone PDF.`);
    }
    freezeBlock(block, flow);
  }
  if (!pdfRoot.hasAttribute("data-document-pdf-layout-signature")) {
    throw new Error("La géométrie canonique du PDF est absente.");
  }
  return withinSizeLimit(`<!doctype html>\n${parsed.documentElement.outerHTML}`, "Le HTML PDF figé");
};

export const withinSizeLimit = (html: string, subject: string) => {
  // A Blob counts UTF-8 bytes where `length` counts UTF-16 units: "é" is 1 unit but 2 bytes. A
  // document of exactly the limit passes.
  const { size } = new Blob([html]);
  if (size > pdfMaxHtmlBytes) {
    throw new Error(`${subject} pèse ${size} octets et dépasse la limite stricte de ${pdfMaxHtmlBytes} octets.`);
  }
  return html;
};

const freezeBlock = (block: HTMLElement, flow: FrozenTextFlow) => {
  const { lineEnds, textAlign } = flow;
  const spans = textSpans(block);
  // Line ends are offsets into the live text: they can cut the copy only where its text is as
  // long.
  if (textLength(spans) !== flow.textLength) {
    throw new Error(`Le contenu texte du nœud PDF ${flow.nodeIndex} a changé pendant la préparation.`);
  }
  const lines = lineEnds.map((end, index) => {
    const line = block.ownerDocument.createElement("span");
    line.setAttribute("data-document-pdf-frozen-line", "true");
    // Line ends of 12 and 30 give the ranges 0–12 and 12–30; the first line has no previous end
    // and starts at 0. The block keeps its content until every line is cut, because the spans
    // point at its text nodes.
    line.append(copyTextRange(block, spans, { start: lineEnds[index - 1] ?? 0, end }));
    for (const element of line.querySelectorAll("*")) {
      // An inline element that crosses a line break can land on both lines, and an index must name
      // a single node.
      element.removeAttribute(nodeIndexAttribute);
      if (element instanceof HTMLElement) setImportant(element, noWrapping);
    }
    const style: Record<string, string> = { ...lineStyle, ...noWrapping, "text-align": textAlign };
    if (textAlign === "justify") {
      // Each line is now a block whose only line counts as its last, which `justify` alone leaves
      // unstretched. Of three lines, the first two are forced to stretch and the third keeps the
      // measured value.
      style["text-align-last"] = index < lineEnds.length - 1 ? "justify" : flow.textAlignLast;
    }
    // As text: written through `style`, "all" becomes 10 kB of declarations, on every line.
    line.setAttribute("style", toImportantText(style));
    return line;
  });
  block.replaceChildren(...lines);
  setImportant(block, { width: flow.width });
};

/** `all: unset` first: a model's rule for `span` must not reach a line, which the preview didn't have. */
const lineStyle = {
  all: "unset",
  display: "block",
  "box-sizing": "border-box",
  "min-width": "0",
  margin: "0",
  padding: "0",
  border: "0",
  "line-height": "inherit",
  "text-indent": "0",
  overflow: "visible",
};

const toImportantText = (declarations: Record<string, string>) =>
  Object.entries(declarations)
    .map(([property, value]) => `${property}:${value}!important`)
    .join(";");

const noWrapping = { "white-space": "nowrap", "word-break": "normal", "overflow-wrap": "normal", hyphens: "none" };
