/*
 * Inspects finished pages in a browser and returns its findings as sentences, so an empty list
 * means that nothing was found. One path measures: it turns texts and pictures into boxes and
 * compares these with their frames, with each other and with the known fonts. The other ignores
 * geometry and compares the text of the definition's atoms with what the columns show. The pages
 * must be attached and laid out, since boxes and computed styles are read live. Equal sentences
 * are merged at the end.
 */
import { renderToStaticMarkup } from "react-dom/server";
import type { DocumentDefinition } from "@/documents/atoms/documentDefinition";
import { firstFontFamily, fontFaceKey, pdfFontFaces } from "@/documents/fonts/pdfFontFaces";

/** One line of a text, or a picture. */
type Mark = { label: string; element: Element; box: DOMRect };

/**
 * Slack in CSS pixels, used both ways: a box may stick out of its frame by up to 1.5, and two
 * boxes must share more than that in width and in height to count as overlapping.
 */
const tolerance = 1.5;

export const withoutSpaces = (text: string | null) => (text ?? "").replace(/\s/g, "");

const excerpt = (text: string | null) => `"${text?.trim().slice(0, 40)}"`;

/**
 * A text node that wraps gives one mark for each line, all with the label of the whole node.
 */
const textMarks = (page: Element) => {
  const marks: Mark[] = [];
  const walker = document.createTreeWalker(page, NodeFilter.SHOW_TEXT);
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    const element = node.parentElement;
    if (!element || !node.textContent?.trim()) continue;
    const range = document.createRange();
    range.selectNodeContents(node);
    // A font's box is taller than its letters, and than a tight line: keep its middle half.
    for (const { x, y, width, height } of range.getClientRects())
      marks.push({ label: excerpt(node.textContent), element, box: new DOMRect(x, y + height / 4, width, height / 2) });
  }
  return marks;
};

/**
 * A `.cv-level` counts as one picture. The drawings inside it are left out, or they would be
 * reported as overlapping it.
 */
const pictureMarks = (page: Element): Mark[] =>
  [...page.querySelectorAll("img, .cv-level, svg:not(.cv-level *)")].map((element) => ({
    label: `<${element.localName} class="${element.getAttribute("class")}">`,
    element,
    box: element.getBoundingClientRect(),
  }));

/**
 * Takes the largest overhang of the four sides, negative when the inner box lies well inside.
 */
const contains = (outer: DOMRect, inner: DOMRect) =>
  Math.max(outer.left - inner.left, inner.right - outer.right, outer.top - inner.top, inner.bottom - outer.bottom) <=
  tolerance;

const overlap = (first: DOMRect, second: DOMRect) =>
  Math.min(first.right, second.right) - Math.max(first.left, second.left) > tolerance &&
  Math.min(first.bottom, second.bottom) - Math.max(first.top, second.top) > tolerance;

/**
 * Climbs from the element up to the page itself, as any frame on the way may cut the mark. The
 * slot is then checked separately, at its bottom edge only, and counts even if its overflow is
 * visible.
 */
const isClipped = ({ element, box }: Mark, page: Element) => {
  for (let frame: Element | null = element; frame && page.contains(frame); frame = frame.parentElement) {
    const { overflow, clipPath } = getComputedStyle(frame);
    if ((overflow !== "visible" || clipPath !== "none") && !contains(frame.getBoundingClientRect(), box)) return true;
  }
  const slot = element.closest(".document-pagination-slot");
  return slot !== null && box.bottom > slot.getBoundingClientRect().bottom + tolerance;
};

const knownFaces = new Set(pdfFontFaces.map(fontFaceKey));

/**
 * Has to spell a face just as `fontFaceKey` does, because the two are compared as strings.
 */
const faceOf = ({ element }: Mark) => {
  const { fontFamily, fontWeight, fontStyle } = getComputedStyle(element);
  return `${firstFontFamily(fontFamily)}:${fontWeight}:${fontStyle}`;
};

const pageFaults = (page: Element) => {
  const texts = textMarks(page);
  const marks = [...texts, ...pictureMarks(page)];
  // A label may be laid on a picture on purpose, and then says so.
  const exposed = marks.filter(({ element }) => !element.closest("[data-over-picture]"));
  // Clipping is checked for all marks, overlap only for the exposed ones. Slicing after the
  // current index compares each pair once.
  return [
    ...marks.filter((mark) => isClipped(mark, page)).map(({ label }) => `clipped: ${label}`),
    ...exposed.flatMap((mark, index) =>
      exposed
        .slice(index + 1)
        .filter((other) => overlap(mark.box, other.box))
        .map((other) => `overlap: ${mark.label} and ${other.label}`),
    ),
    ...[...page.querySelectorAll(".document-section-title:last-child")].map(
      (title) => `title alone: ${excerpt(title.textContent)}`,
    ),
    ...texts.filter((mark) => !knownFaces.has(faceOf(mark))).map((mark) => `no face ${faceOf(mark)}: ${mark.label}`),
  ];
};

/** Each column, read across the pages, must give the text of its atoms once and in order. */
const columnFaults = (pages: Element[], { columns }: DocumentDefinition) =>
  columns.flatMap((atoms, index) => {
    const markup = atoms.map(({ element }) => renderToStaticMarkup(element)).join("");
    // Parsing the markup drops the tags and decodes entities, which makes it comparable with
    // `textContent`.
    const expected = withoutSpaces(new DOMParser().parseFromString(markup, "text/html").body.textContent);
    // A column is found by its position among the page's slots; a page without that slot adds no
    // text.
    const slots = pages.map((page) => page.querySelectorAll(".document-pagination-slot")[index]);
    const shown = withoutSpaces(slots.map((slot) => slot?.textContent).join(""));
    if (shown === expected) return [];
    // Gives -1 when all the expected text is there and more follows. With "abc" expected, "ac"
    // gives 1 and the excerpt "bc", while "abcc" gives -1 and the surplus "c".
    const offset = expected.split("").findIndex((character, position) => character !== shown[position]);
    return [
      `column ${index}: lost or doubled at ${excerpt(offset < 0 ? shown.slice(expected.length) : expected.slice(offset))}`,
    ];
  });

/** What is clipped, overlapping, lost, doubled, left alone or set in a missing font on the pages of a finished preview. */
export const layoutFaults = (pages: Element[], definition: DocumentDefinition) => [
  ...new Set([
    ...pages.flatMap((page, index) => pageFaults(page).map((fault) => `page ${index + 1}, ${fault}`)),
    ...columnFaults(pages, definition),
  ]),
];
