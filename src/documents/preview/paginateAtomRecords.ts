import type { DocumentAtom } from "../atoms/documentDefinition";

export type AtomRecord = { groupIndex: number; atom: DocumentAtom; isTitle: boolean };
export type PlacedPiece = { atom: DocumentAtom; end: number };

/** What the filling loop asks of a page. An attempt that fails leaves the page as it was. */
export type PageOperations<Page, Item extends AtomRecord, Plan extends { total: number }> = {
  createPage: (pageIndex: number) => Page;
  destroyPage: (page: Page) => void;
  snapshotPage: (page: Page) => string;
  /** Whether an earlier column has content on this page. */
  hasSeededContent: (page: Page) => boolean;
  tryAppendWhole: (page: Page, record: Item) => boolean;
  tryAppendTitleWithWhole: (page: Page, title: Item, next: Item) => boolean;
  createFragmentPlan: (record: Item) => Plan;
  canFragment: (record: Item, plan: Plan) => boolean;
  /** The first offset from `offset` that is not white space. */
  nextFragmentStart: (plan: Plan, offset: number) => number;
  tryAppendFragment: (page: Page, record: Item, plan: Plan, start: number, pieceNumber: number) => PlacedPiece | null;
  tryAppendTitleWithFragment: (
    page: Page,
    title: Item,
    next: Item,
    plan: Plan,
    start: number,
    pieceNumber: number,
  ) => PlacedPiece | null;
  recordLabel: (record: Item) => string;
};

/** Distributes the atoms of one column over pages, by trial. Nothing is clipped: what fits nowhere is an error. */
export const paginateAtomRecords = <Page, Item extends AtomRecord, Plan extends { total: number }>(
  records: Item[],
  operations: PageOperations<Page, Item, Plan>,
): { pages: DocumentAtom[][]; pageSnapshots: string[] } => {
  const pages: DocumentAtom[][] = [];
  const pageSnapshots: string[] = [];
  if (records.length === 0) return { pages, pageSnapshots };

  let page = operations.createPage(0);
  let placed: DocumentAtom[] = [];

  const keepPage = () => {
    pages.push(placed);
    pageSnapshots.push(operations.snapshotPage(page));
  };

  const breakPage = () => {
    // An empty continuation page is the most room there will ever be; this also ends the loops below.
    if (placed.length === 0 && pages.length > 0 && !operations.hasSeededContent(page)) {
      throw new Error("Aucun contenu ne peut entrer dans une page de document de continuation.");
    }
    keepPage();
    operations.destroyPage(page);
    page = operations.createPage(pages.length);
    placed = [];
  };

  const placeWhole = (record: Item) => {
    const fits = operations.tryAppendWhole(page, record);
    if (fits) placed.push(record.atom);
    return fits;
  };

  const placePieces = (record: Item, plan: Plan, from: number, firstNumber: number) => {
    let start = operations.nextFragmentStart(plan, from);
    let pieceNumber = firstNumber;
    while (start < plan.total) {
      if (pieceNumber > 0 && placed.length > 0) breakPage();
      const piece = operations.tryAppendFragment(page, record, plan, start, pieceNumber);
      if (piece) {
        placed.push(piece.atom);
        start = operations.nextFragmentStart(plan, piece.end);
        pieceNumber++;
      } else {
        breakPage();
        // Pieces lose their inline styles: a block that only moves to the next page stays whole.
        if (pieceNumber === 0 && placeWhole(record)) return;
      }
    }
  };

  const placeAlone = (record: Item) => {
    if (placeWhole(record)) return;
    const plan = operations.createFragmentPlan(record);
    if (operations.canFragment(record, plan)) return placePieces(record, plan, 0, 0);
    breakPage();
    if (!placeWhole(record)) {
      throw new Error(`L’élément insécable ${operations.recordLabel(record)} dépasse une page A4.`);
    }
  };

  const placeTogether = (first: Item, next: Item) => {
    while (!operations.tryAppendTitleWithWhole(page, first, next)) {
      // Together they are longer than a page.
      if (!first.isTitle && placed.length === 0) {
        placeAlone(first);
        return placeAlone(next);
      }
      const plan = operations.createFragmentPlan(next);
      const piece =
        operations.canFragment(next, plan) && operations.tryAppendTitleWithFragment(page, first, next, plan, 0, 0);
      if (piece) {
        placed.push(first.atom, piece.atom);
        return placePieces(next, plan, piece.end, 1);
      }
      breakPage();
    }
    placed.push(first.atom, next.atom);
  };

  const leads = (first: Item | undefined, next: Item | undefined) =>
    first &&
    next &&
    (next.atom.staysWithPrevious || (first.isTitle && !next.isTitle && next.groupIndex === first.groupIndex));

  try {
    records.forEach((record, index) => {
      const previous = records[index - 1];
      if (previous && leads(previous, record)) placeTogether(previous, record);
      else if (!leads(record, records[index + 1])) placeAlone(record);
    });
    if (placed.length > 0) keepPage();
  } finally {
    operations.destroyPage(page);
  }
  return { pages, pageSnapshots };
};
