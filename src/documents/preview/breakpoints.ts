const endsWord = /[\s.,;:!?…)\]}]/;

/** Where a piece may end: after a space or a punctuation mark, and at the end of each text node. */
export const wordBreakpoints = (text: string, nodeEnds: number[]): number[] => {
  const ends = new Set([...nodeEnds, text.length]);
  const offsets: number[] = [];
  for (let offset = 1; offset <= text.length; offset++) {
    if (ends.has(offset) || endsWord.test(text.charAt(offset - 1))) offsets.push(offset);
  }
  return offsets;
};

/** The end of every code point: a surrogate pair is never split. */
export const characterBreakpoints = (text: string): number[] => {
  let offset = 0;
  return Array.from(text, (character) => {
    offset += character.length;
    return offset;
  });
};

/** The last breakpoint after `start` that fits, by bisection; `start` when none does. */
export const lastFittingBreakpoint = (breakpoints: number[], start: number, fits: (end: number) => boolean): number => {
  const candidates = breakpoints.filter((offset) => offset > start);
  let best = start;
  let low = 0;
  let high = candidates.length - 1;
  while (low <= high) {
    const middle = Math.floor((low + high) / 2);
    const end = candidates[middle] ?? start;
    if (fits(end)) {
      best = end;
      low = middle + 1;
    } else high = middle - 1;
  }
  return best;
};
