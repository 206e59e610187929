import DOMPurify from "dompurify";
import type { DocumentAtom } from "../atoms/documentDefinition";
import { richTextAttributes } from "../model/sanitizeCvHtml";
import { richTextTags } from "../records/richTextTags";
import { characterBreakpoints, lastFittingBreakpoint, wordBreakpoints } from "./breakpoints";
import { copyTextRange, lastLinesStart, type TextSpan, textLength, textSpans } from "./textRanges";

export const fragmentClass = "document-split-fragment";

/** Where the text of an item can be cut. */
export type FragmentPlan = {
  root: Element;
  spans: TextSpan[];
  text: string;
  total: number;
  wordBreakpoints: number[];
  characterBreakpoints: number[];
};

/** A longer text stands in a heading by mistake: it is cut like any other. */
const maxHeadingLength = 400;

const spansWithin = (element: Element, spans: TextSpan[]) => spans.filter(({ node }) => element.contains(node));

/** The start and end of each line of an item's heading. */
const headingLines = (root: Element, spans: TextSpan[]) =>
  [...root.querySelectorAll(".cv-keep-with-next")].flatMap((line) => {
    const own = spansWithin(line, spans);
    const [start, end] = [own[0]?.start ?? 0, own.at(-1)?.end ?? 0];
    return end - start > maxHeadingLength ? [] : [{ start, end }];
  });

/** The last two lines of the item and of each of its paragraphs: the last one never stands alone on a page. */
const lastLines = (root: Element, spans: TextSpan[]) =>
  [root, ...root.querySelectorAll("p, li")].map((block) => {
    const own = spansWithin(block, spans);
    return { start: lastLinesStart(own), end: textLength(own) };
  });

export const buildFragmentPlan = (root: Element): FragmentPlan => {
  const spans = textSpans(root);
  const text = root.textContent ?? "";
  const nodeEnds = spans.map(({ end }) => end);
  const total = textLength(spans);
  const headings = headingLines(root, spans);
  const endings = lastLines(root, spans);
  // No page ends inside a heading, nor between it and what it announces.
  const isAllowed = (offset: number) =>
    offset === total ||
    !(
      headings.some(({ start, end }) => start < offset && offset <= end) ||
      endings.some(({ start, end }) => start < offset && offset < end)
    );
  return {
    root,
    spans,
    text,
    total,
    wordBreakpoints: wordBreakpoints(text, nodeEnds).filter(isAllowed),
    characterBreakpoints: characterBreakpoints(text).filter(isAllowed),
  };
};

const uncuttable = '[data-document-keep-together="true"], img, svg, canvas, video, iframe';

export const canFragmentRecord = ({ kind, fragmentation }: DocumentAtom, { root, text }: FragmentPlan) => {
  if (kind === "title" || fragmentation === "none" || text.trim() === "") return false;
  return fragmentation === "lines" || !root.querySelector(uncuttable);
};

export const nextFragmentStart = ({ text, total }: FragmentPlan, offset: number) => {
  const blanks = text.slice(offset).search(/\S/);
  return blanks < 0 ? total : offset + blanks;
};

/** The end of the longest piece that fits: at a word if possible, else at a character; `start` when nothing fits. */
export const findFragmentEnd = (plan: FragmentPlan, start: number, fits: (end: number) => boolean) => {
  const end = lastFittingBreakpoint(plan.wordBreakpoints, start, fits);
  return end > start ? end : lastFittingBreakpoint(plan.characterBreakpoints, start, fits);
};

/** The markup between two offsets. A list goes on where it was cut: same numbering, and no second marker. */
export const extractRangeMarkup = ({ root, spans }: FragmentPlan, start: number, end: number): string => {
  const holder = document.createElement("div");
  holder.append(
    copyTextRange(root, spans, { start, end }, (original, copy) => {
      const list = original.parentElement;
      if (!(original instanceof HTMLLIElement) || !list) return;
      const itemStart = spans.find(({ node }) => original.contains(node))?.start ?? start;
      if (itemStart < start) copy.classList.add("document-continued-item");
      if (list instanceof HTMLOListElement) {
        copy.parentElement?.setAttribute("start", String(list.start + [...list.children].indexOf(original)));
      }
    }),
  );
  if (cutsJustifiedBlock(spans, end))
    [...holder.querySelectorAll("p, li")].at(-1)?.classList.add("document-cut-justified");
  return holder.innerHTML;
};

/** Not a block with forced breaks: justifying its last line would also stretch the line before each of them. */
const cutsJustifiedBlock = (spans: TextSpan[], end: number) => {
  const block = spans.find((span) => end <= span.end)?.node.parentElement?.closest("p, li");
  if (!block || block.querySelector("br, p, li, div") || block.textContent.includes("\n")) return false;
  const goesOn = spans.some(
    ({ node, start }) => block.contains(node) && node.data.slice(Math.max(0, end - start)).trim() !== "",
  );
  return goesOn && getComputedStyle(block).textAlign === "justify";
};

export const cleanFragmentMarkup = (markup: string) =>
  DOMPurify.sanitize(markup, {
    ALLOWED_TAGS: richTextTags,
    ALLOWED_ATTR: [...richTextAttributes, "class", "start"],
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  });

export const createFragmentAtom = (atom: DocumentAtom, cleanMarkup: string, pieceNumber: number): DocumentAtom => ({
  ...atom,
  key: `${atom.key}-fragment-${pieceNumber}`,
  kind: "content",
  fragmentation: "none",
  element: <div className={fragmentClass} dangerouslySetInnerHTML={{ __html: cleanMarkup }} />,
});
