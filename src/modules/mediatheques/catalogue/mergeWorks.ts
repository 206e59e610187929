import { type CatalogueReference, referenceKey } from "../records/catalogue";

/** The works of several pages. One that comes twice keeps its first place, and its last content. */
export const mergeWorks = <Work extends CatalogueReference>(pages: readonly { items: readonly Work[] }[]) => [
  ...new Map(pages.flatMap(({ items }) => items).map((work) => [referenceKey(work), work])).values(),
];
