/*
 * Checks the pagination rules without a DOM: a page is a counter of used lines, ten at most, and
 * the callbacks given to `paginateAtomRecords` do plain arithmetic on it. `paginate` returns one
 * string of atom keys per page, in which a cut text shows up as numbered fragments. The last test
 * covers the breakpoint functions on their own.
 */
import { expect, test } from "vitest";
import { characterBreakpoints, wordBreakpoints } from "./breakpoints";
import { type AtomRecord, paginateAtomRecords } from "./paginateAtomRecords";

/**
 * `lines` is both the height of the block and the length of its text, so fragment offsets count
 * lines here, not characters.
 */
type Block = AtomRecord & { lines: number; mayBeCut: boolean };
type Sheet = { used: number; index: number };

const linesPerPage = 10;

const block = (key: string, lines: number, more: Partial<Block> = {}): Block => ({
  atom: { key, element: null },
  groupIndex: 0,
  isTitle: false,
  mayBeCut: false,
  lines,
  ...more,
});
const title = (key: string) => block(key, 1, { isTitle: true });
const text = (key: string, lines: number) => block(key, lines, { mayBeCut: true });
const signature = block("S", 2, { atom: { key: "S", element: null, staysWithPrevious: true } });

/** The keys on each page. `taken`: the lines of the first pages that an earlier column fills. */
const paginate = (blocks: Block[], taken: number[] = []) => {
  // The page changes only on success, so a refused block leaves room for another attempt: 6 + 4
  // lines fit, 6 + 5 do not.
  const fill = (page: Sheet, lines: number) => {
    const fits = page.used + lines <= linesPerPage;
    if (fits) page.used += lines;
    return fits;
  };
  // Takes as many lines as are left beside the title, or returns null and leaves the page as it
  // was. For a title and 14 lines on an empty page, min(14, 10 - 0 - 1) gives 9; the other 5 lines
  // go on the next page, where a block of 6 no longer fits.
  const cut = (page: Sheet, { atom, lines }: Block, start: number, number: number, titleLines = 0) => {
    const length = Math.min(lines - start, linesPerPage - page.used - titleLines);
    if (length <= 0) return null;
    page.used += length + titleLines;
    return { atom: { ...atom, key: `${atom.key}-fragment-${number}` }, end: start + length };
  };
  const { pages } = paginateAtomRecords<Sheet, Block, { total: number }>(blocks, {
    createPage: (index) => ({ index, used: taken[index] ?? 0 }),
    destroyPage: () => {},
    snapshotPage: () => "",
    hasSeededContent: ({ index }) => index < taken.length,
    tryAppendWhole: (page, { lines }) => fill(page, lines),
    tryAppendTitleWithWhole: (page, first, next) => fill(page, first.lines + next.lines),
    createFragmentPlan: ({ lines }) => ({ total: lines }),
    canFragment: ({ mayBeCut }) => mayBeCut,
    nextFragmentStart: (_plan, offset) => offset,
    tryAppendFragment: (page, record, _plan, start, number) => cut(page, record, start, number),
    tryAppendTitleWithFragment: (page, first, next, _plan, start, number) =>
      cut(page, next, start, number, first.lines),
    recordLabel: ({ atom }) => atom.key,
  });
  return pages.map((atoms) => atoms.map(({ key }) => key).join(" "));
};

// In the signature cases, 7 + 2 lines leave one line free, too few for the 2 of S, so F moves
// along with it. When F has 9 lines, F and S need 11 and cannot share a page, so S goes on alone.
test.each([
  [
    "a title keeps the first piece of its text",
    [title("T"), text("A", 14), block("B", 6)],
    ["T A-fragment-0", "A-fragment-1", "B"],
  ],
  ["a title moves with its block", [block("X", 6), title("U"), block("V", 4)], ["X", "U V"]],
  ["a title moves when no line of its text fits", [block("X", 9), title("U"), text("V", 4)], ["X", "U V"]],
  ["a text that only moves stays whole", [block("X", 10), text("A", 3)], ["X", "A"]],
  [
    "the last piece shares its page",
    [text("A", 23), block("B", 2)],
    ["A-fragment-0", "A-fragment-1", "A-fragment-2 B"],
  ],
  ["a signature takes the closing formula along", [text("A", 7), text("F", 2), signature], ["A", "F S"]],
  [
    "a signature follows a formula that is longer than a page",
    [text("A", 7), text("F", 9), signature],
    ["A", "F", "S"],
  ],
])("%s", (_name, blocks, pages) => expect(paginate(blocks)).toEqual(pages));

test("a column stays empty on the pages that an earlier column fills", () => {
  // Both full pages come back as empty strings, which keeps the page indexes of the columns
  // aligned.
  expect(paginate([title("T"), text("A", 3)], [10, 10])).toEqual(["", "", "T A"]);
});

// B is too high by itself in the first case and is named. In the second, T and B would each fit
// alone, but together they need 11 lines.
test.each([
  [[block("B", 12)], "L’élément insécable B dépasse une page A4."],
  [[title("T"), block("B", 10)], "Aucun contenu ne peut entrer dans une page de document de continuation."],
])("what fits on no page is refused, not clipped (%#)", (blocks, message) => {
  expect(() => paginate(blocks)).toThrow(message);
});

test("a text is cut after spaces, punctuation and text nodes, and never inside a character", () => {
  expect(wordBreakpoints("Un mot, deux.", [13])).toEqual([3, 7, 8, 13]);
  expect(wordBreakpoints("UnDeux", [2, 6])).toEqual([2, 6]);
  // The emoji takes two UTF-16 units, so the text has length 4 and offset 2 would fall inside it.
  expect(wordBreakpoints("A😀B", [4])).toEqual([4]);
  expect(characterBreakpoints("A😀B")).toEqual([1, 3, 4]);
});
