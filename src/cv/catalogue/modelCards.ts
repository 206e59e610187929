/*
 * Turns the public catalogue entries into cards once, at load, then searches them on demand. CVs
 * and other documents have separate builders but one card shape, so a single search serves both,
 * and results keep the CVs first.
 */
import { searchRows } from "@/core/values/searchRows";
import { getDocumentTypeLabel } from "@/documents/records/createDocument";
import { documentModels } from "@/documents/records/documentModels";
import { type PublicModelEntry, publicModelCatalog, publicModelsOfType } from "./publicModels";

export type ModelCardData = {
  entry: PublicModelEntry;
  /** The value of the type filter that shows the card. */
  group: "cv" | "document";
  eyebrow: string;
  name: string;
  style: string;
  pictureAlt: string;
  keywords: string;
};

const cvCard = (entry: PublicModelEntry): ModelCardData => ({
  entry,
  group: "cv",
  eyebrow: "Modèle de CV",
  name: entry.name,
  style: entry.summary,
  pictureAlt: `Aperçu du modèle ${entry.name}`,
  keywords: "cv curriculum vitae modèle",
});

/**
 * The style line comes from `documentModels`, matched by `model`; without a match it is empty.
 */
const documentCard = (entry: PublicModelEntry): ModelCardData => {
  const label = getDocumentTypeLabel(entry.type);
  return {
    entry,
    group: "document",
    eyebrow: label,
    name: entry.name,
    style: documentModels.find(({ model }) => model === entry.model)?.description ?? "",
    pictureAlt: `Aperçu du modèle ${label} ${entry.name}`,
    keywords: label,
  };
};

/** The CVs take the order and the names of the editor's picker, whose `cvModelCatalog` would load every renderer. */
const firstCvModels = ["classique", "elegant"];
/**
 * A Set keeps the first insertion, so the two leading models are not repeated when all the CVs
 * follow. This relies on both sources sharing the same entry objects. The leaders keep their
 * catalogue order, not that of `firstCvModels`.
 */
const cvEntries = new Set([
  ...publicModelCatalog.filter(({ id }) => firstCvModels.includes(id)),
  ...publicModelsOfType("cv"),
]);

export const modelCards = [
  ...[...cvEntries].map(cvCard),
  ...publicModelCatalog.filter(({ type }) => type !== "cv").map(documentCard),
];

/** An empty `group` keeps both. */
export const searchModelCards = (search: string, group: string) =>
  searchRows(modelCards, search, ({ keywords, name, style, entry }) => [keywords, name, style, entry.usage]).filter(
    (card) => !group || card.group === group,
  );
