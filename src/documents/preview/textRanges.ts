/** A non-empty text node with its place in the element's text, in UTF-16 code units. */
export type TextSpan = { node: Text; start: number; end: number };

export const textSpans = (root: Element): TextSpan[] => {
  const spans: TextSpan[] = [];
  const walker = root.ownerDocument.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  let start = 0;
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    if (!(node instanceof Text) || node.length === 0) continue;
    spans.push({ node, start, end: start + node.length });
    start += node.length;
  }
  return spans;
};

export const textLength = (spans: TextSpan[]) => spans.at(-1)?.end ?? 0;

/** Where the last two lines of these spans begin, as they are laid out. */
export const lastLinesStart = (spans: TextSpan[]): number => {
  const range = document.createRange();
  let start = spans.at(-1)?.end ?? 0;
  let lineTop = Number.POSITIVE_INFINITY;
  let lineCount = 0;
  for (const span of spans.toReversed()) {
    for (let index = span.node.length - 1; index >= 0; index--) {
      if (/\s/.test(span.node.data.charAt(index))) continue;
      range.setStart(span.node, index);
      range.setEnd(span.node, index + 1);
      const { top, height } = range.getBoundingClientRect();
      // By its middle: the boxes of letters are taller than tight lines, and overlap.
      if (top + height / 2 < lineTop) {
        if (lineCount === 2) return start;
        lineCount++;
        lineTop = top;
      }
      start = span.start + index;
    }
  }
  return start;
};

/**
 * A copy of what lies between two offsets of `root`'s text, inside copies of all the elements that hold it.
 * `onCopy` sees each element that holds the first character, with its copy.
 */
export const copyTextRange = (
  root: Element,
  spans: TextSpan[],
  { start, end }: { start: number; end: number },
  onCopy?: (original: Element, copy: Element) => void,
): DocumentFragment => {
  const range = root.ownerDocument.createRange();
  range.selectNodeContents(root);
  const first = start > 0 ? spans.find((span) => start < span.end) : undefined;
  const last = end < textLength(spans) ? spans.find((span) => end <= span.end) : undefined;
  if (first) range.setStart(first.node, start - first.start);
  if (last) range.setEnd(last.node, end - last.start);

  const content = range.cloneContents();
  // A range copies only what lies under its common ancestor: a piece from the middle of a paragraph would lose the paragraph.
  for (const ancestor of elementsBetween(root, range.commonAncestorContainer).reverse()) {
    const wrapper = ancestor.cloneNode(false);
    wrapper.appendChild(content);
    content.append(wrapper);
  }

  let copy = content.firstElementChild;
  for (const original of first ? elementsBetween(root, first.node) : []) {
    if (copy) onCopy?.(original, copy);
    copy = copy?.firstElementChild ?? null;
  }
  return content;
};

/** The elements from under `root` down to `node`, outermost first. */
const elementsBetween = (root: Element, node: Node): Element[] => {
  const elements: Element[] = [];
  for (let current: Node | null = node; current && current !== root; current = current.parentNode) {
    if (current instanceof Element) elements.unshift(current);
  }
  return elements;
};
