/*
 * Gives the filling loop of `paginateAtomRecords` its page operations, backed by DOM pages on
 * which the browser measures what fits. The atoms are first paired by position with the nodes
 * already drawn for them on the source page. The loop then tries whole records or text pieces on a
 * `TrialPage`, and what does not fit is taken off again. A snapshot of the page's markup is
 * returned beside the atoms of each page, which lets later columns be measured with this one in
 * place.
 */
import type { DocumentAtom } from "../atoms/documentDefinition";
import { type AtomGroup, hasContent, isTitle } from "./atomGroups";
import {
  buildFragmentPlan,
  canFragmentRecord,
  cleanFragmentMarkup,
  createFragmentAtom,
  extractRangeMarkup,
  type FragmentPlan,
  findFragmentEnd,
  fragmentClass,
  nextFragmentStart,
} from "./fragments";
import { type AtomRecord, type PlacedPiece, paginateAtomRecords } from "./paginateAtomRecords";
import { copyElement, findColumnSlot, type SourceItem, TrialPage } from "./TrialPage";

type SourceRecord = AtomRecord & SourceItem;

type Column = {
  host: Element;
  sourcePage: Element;
  firstTemplate: Element;
  continuationTemplate: Element;
  groups: AtomGroup[];
  columnIndex: number;
  /** The markup, page by page, of the columns already laid out: a column's room may depend on them. */
  seededSlotHtmlPerColumn: string[][];
};

/** Lays one column out with the browser's own layout, on hidden trial pages. */
export const paginateDocumentColumn = (column: Column): { pages: DocumentAtom[][]; slotHtmlPerPage: string[] } => {
  const { host, firstTemplate, continuationTemplate, seededSlotHtmlPerColumn } = column;
  const { pages, pageSnapshots } = paginateAtomRecords<TrialPage, SourceRecord, FragmentPlan>(readRecords(column), {
    // An earlier column with fewer pages gives `undefined` at this index, so the list still holds
    // one entry per earlier column, in column order.
    createPage: (pageIndex) =>
      new TrialPage(
        host,
        pageIndex === 0 ? firstTemplate : continuationTemplate,
        seededSlotHtmlPerColumn.map((markupPerPage) => markupPerPage[pageIndex]),
      ),
    destroyPage: (page) => page.remove(),
    snapshotPage: (page) => page.markup,
    hasSeededContent: (page) => page.hasOtherColumns,
    tryAppendWhole: (page, record) => page.tryPut(record),
    tryAppendTitleWithWhole: (page, title, next) => page.tryPut(title, next),
    createFragmentPlan: ({ atomNode }) => buildFragmentPlan(atomNode),
    canFragment: ({ atom }, plan) => canFragmentRecord(atom, plan),
    nextFragmentStart,
    tryAppendFragment,
    tryAppendTitleWithFragment: (page, title, next, plan, start, pieceNumber) => {
      // The title goes on first, so that the piece is measured in the room left under it. When no
      // piece fits, it must come off again, because the loop counts on a failed attempt leaving
      // the page unchanged.
      const removeTitle = page.put(title);
      const piece = tryAppendFragment(page, next, plan, start, pieceNumber);
      if (!piece) removeTitle();
      return piece;
    },
    recordLabel: ({ atom }) => atom.key,
  });
  return { pages, slotHtmlPerPage: pageSnapshots };
};

/**
 * `groupIndex` counts empty groups too, since it has to match the index written in the drawn
 * markup. Filtering `groups` before this step would pair atoms with the wrong nodes.
 */
const readRecords = ({ sourcePage, groups, columnIndex }: Column): SourceRecord[] => {
  const slot = findColumnSlot(sourcePage, columnIndex);
  if (!slot) throw new Error(`Colonne source ${columnIndex} introuvable.`);
  return groups.flatMap((group, groupIndex) => {
    if (!hasContent(group)) return [];
    const groupNode = slot.querySelector(`[data-document-group-index="${groupIndex}"]`);
    if (!groupNode) throw new Error(`Groupe source ${groupIndex} introuvable dans la colonne ${columnIndex}.`);
    return group.items.map((atom, atomIndex) => {
      // Item n must be drawn as the n-th child element of its group.
      const atomNode = groupNode.children[atomIndex];
      if (!atomNode) throw new Error(`Atome ${atomIndex} du groupe ${groupIndex} introuvable.`);
      return { groupIndex, groupNode, atomNode, atom, isTitle: isTitle(atom) };
    });
  });
};

const tryAppendFragment = (
  page: TrialPage,
  record: SourceRecord,
  plan: FragmentPlan,
  start: number,
  pieceNumber: number,
): PlacedPiece | null => {
  const putPiece = (markup: string) => {
    const content = Object.assign(document.createElement("div"), { className: fragmentClass, innerHTML: markup });
    // The atom's own element is copied without its children, so the piece is measured inside the
    // same outer box as the whole block.
    const item = copyElement(record.atomNode, { deep: false });
    item.append(content);
    return page.put(record, item);
  };

  const end = findFragmentEnd(plan, start, (candidate) => {
    const remove = putPiece(extractRangeMarkup(plan, start, candidate));
    const { fits } = page;
    // Each candidate is removed once measured, so the next one meets the same page.
    remove();
    return fits;
  });
  // Nothing fitted beyond `start`. Returning before the final `putPiece` keeps the page as it was.
  if (end <= start) return null;

  const markup = cleanFragmentMarkup(extractRangeMarkup(plan, start, end));
  // The cleaned markup may differ from what was measured, so it is measured once more, and this
  // time it stays on the page.
  putPiece(markup);
  if (!page.fits) throw new Error(`Le fragment ${pieceNumber} de ${record.atom.key} dépasse la page après validation.`);
  return { atom: createFragmentAtom(record.atom, markup, pieceNumber), end };
};
