import { type TextSpan, textLength, textSpans } from "../../preview/textRanges";
import { withDescendants } from "./previewLayer";

/** Where the screen broke the lines of one text block. */
export type FrozenTextFlow = {
  nodeIndex: number;
  textLength: number;
  /** Strictly increasing; the last one is `textLength`. */
  lineEnds: number[];
  textAlign: string;
  textAlignLast: string;
  /** The block's width: once its lines no longer wrap, they would no longer push it as wide. */
  width: string;
};

/** The lines of every innermost text block of the pages layer. */
export const measureTextFlows = (layer: Element): FrozenTextFlow[] =>
  withDescendants(layer).flatMap((block, nodeIndex) => {
    if (!(block instanceof HTMLElement) || !canFreeze(block)) return [];
    const style = getComputedStyle(block);
    const { textAlign, textAlignLast, width } = style;
    const spans = textSpans(block);
    const lineEnds = measureLineEnds(spans, style);
    return [{ nodeIndex, textLength: textLength(spans), lineEnds, textAlign, textAlignLast, width }];
  });

const unfreezableContent = "img, svg, canvas, video, iframe, object, embed, input, select, textarea, br";

const canFreeze = (block: HTMLElement) => {
  if (!isTextBox(block) || block.querySelector(unfreezableContent)) return false;
  const inner = [...block.querySelectorAll("*")];
  if (inner.some(hasOwnBox)) return false;
  const { visibility, writingMode, whiteSpace, textIndent } = getComputedStyle(block);
  // A kept newline is a forced break, like a `br`: the line before it must not be justified.
  const hasForcedBreak = whiteSpace === "pre-line" && block.textContent?.includes("\n");
  return (
    visibility !== "hidden" &&
    writingMode === "horizontal-tb" &&
    !["nowrap", "pre", "pre-wrap", "break-spaces"].includes(whiteSpace) &&
    !hasForcedBreak &&
    !(Math.abs(Number.parseFloat(textIndent)) > 0.001) &&
    ![block, ...inner].some(hasGeneratedText)
  );
};

/** Whether an element has text and lays it out in lines of its own. */
const isTextBox = (element: Element) => {
  if (!element.textContent?.trim()) return false;
  const { display } = getComputedStyle(element);
  if (display === "none" || display === "contents") return false;
  if (["inline", "inline-flex", "inline-grid"].includes(display)) {
    return element.parentElement !== null && /flex|grid/.test(getComputedStyle(element.parentElement).display);
  }
  return !/flex|grid|^table(?!-cell|-caption)/.test(display);
};

/**
 * Only plain inline content can be cut into lines. A flex box would be repeated, with its padding, on each of them, and
 * a level bar can wrap to a line that no character reveals.
 */
const hasOwnBox = (element: Element) => !["inline", "contents"].includes(getComputedStyle(element).display);

const hasGeneratedText = (element: Element) =>
  ["::before", "::after"].some(
    (pseudo) => !["", "none", "normal", '""', "''"].includes(getComputedStyle(element, pseudo).content.trim()),
  );

const measureLineEnds = (spans: TextSpan[], { lineHeight, fontSize }: CSSStyleDeclaration) => {
  const height = Number.parseFloat(lineHeight) || Number.parseFloat(fontSize) * 1.2 || 16;
  const threshold = Math.max(1, height * 0.45);
  const range = document.createRange();
  const lineEnds: number[] = [];
  let lineTop: number | undefined;

  for (const { node, start } of spans) {
    for (const { 0: character, index } of node.data.matchAll(/./gsu)) {
      range.setStart(node, index);
      range.setEnd(node, index + character.length);
      const boxes = [...range.getClientRects()].filter(({ width, height }) => width > 0 || height > 0);
      // The space at which a line wraps has a box on both lines: it belongs to the first.
      const box = boxes.at(character.trim() ? -1 : 0);
      if (!box) continue;
      lineTop ??= box.top;
      if (box.top - lineTop <= threshold) continue;
      lineEnds.push(start + index);
      lineTop = box.top;
    }
  }
  return [...lineEnds, textLength(spans)];
};
