import { searchRows } from "@/core/values/searchRows";
import { letterDetails } from "@/documents/letters/letterDetails";
import { getDocumentTypeLabel } from "@/documents/records/createDocument";
import type { StoredCv } from "@/documents/records/cv";
import { normalizeCv } from "@/documents/records/normalizeCv";
import type { TasmioDocument, TasmioDocumentType } from "@/documents/records/tasmioDocument";
import type { LocalCvDraft } from "../drafts/localCvDrafts";
import { type CvId, isLocalDraftId } from "../records/cvId";

export type LibraryCv = StoredCv & { id: CvId };

/** A number names a saved document, a text a draft on the device. */
type LibraryLetter = { id: number | string; document: TasmioDocument };

/** One card of the library. */
export type LibraryItem = { key: string; id: number | string; modifiedAt: string } & (
  | { kind: "cv"; cv: LibraryCv }
  | { kind: TasmioDocumentType; document: TasmioDocument }
);

/** The drafts of this device as CVs. `listLocalCvDrafts` has checked their shape. */
export const parseLibraryLocalCvs = (drafts: readonly LocalCvDraft[]): LibraryCv[] =>
  drafts.map(({ id, dataCv, dateModification }, index) => {
    const draft = `brouillon TASMIO local ${index + 1}`;
    if (!isLocalDraftId(id)) throw new Error(`L’identifiant du ${draft} est invalide.`);
    if (typeof dataCv.modelCv !== "string") throw new Error(`Le modèle du ${draft} est invalide.`);
    return { ...normalizeCv(dataCv), id, dateModification };
  });

const modifiedTime = ({ modifiedAt }: LibraryItem) => Date.parse(modifiedAt) || Number.MIN_SAFE_INTEGER;

/** Newest first, and those without a readable date last. */
export const sortLibraryItems = (items: readonly LibraryItem[]) =>
  [...items].sort((one, other) => modifiedTime(other) - modifiedTime(one));

export const buildLibraryItems = (cvs: readonly LibraryCv[], letters: readonly LibraryLetter[]): LibraryItem[] => [
  ...cvs.map((cv) => ({
    key: `cv-${cv.id}`,
    id: cv.id,
    kind: "cv" as const,
    modifiedAt: cv.dateModification ?? cv.dateCreation ?? "",
    cv,
  })),
  ...letters.map(({ id, document }) => ({
    key: `document-${id}`,
    id,
    kind: document.type,
    modifiedAt: document.dateModification,
    document,
  })),
];

/** The content of a document is stored as it came: any field may be absent, or no text. */
const textOf = (value: unknown) => (typeof value === "string" ? value.trim() : "");

/** Whose CV it is; empty while that isn’t filled in. */
export const cvPersonName = ({ content }: StoredCv) =>
  [content?.prenom, content?.nom].map(textOf).filter(Boolean).join(" ");

const libraryCvTitle = (cv: StoredCv) => {
  const name = cvPersonName(cv);
  const title = textOf(cv.content?.titre);
  if (!name) return title || "CV sans titre";
  return title ? `${name} · ${title}` : `CV de ${name}`;
};

const libraryDocumentTitle = ({ type, contenu }: TasmioDocument) => {
  const sender = textOf(contenu.expediteurNom).replace(/\s+/g, " ");
  if (!sender) return getDocumentTypeLabel(type);
  return `${type === "lettre" ? "Lettre" : "Demande"} de ${sender}`;
};

export const libraryItemTitle = (item: LibraryItem) =>
  item.kind === "cv" ? libraryCvTitle(item.cv) : libraryDocumentTitle(item.document);

/** Empty for a CV, whose title says enough. */
export const libraryItemDetails = (item: LibraryItem) => {
  if (item.kind === "cv") return "";
  const { destinataireEntreprise, objet, date } = item.document.contenu;
  const details = letterDetails({
    company: textOf(destinataireEntreprise),
    subject: textOf(objet),
    date: textOf(date),
  });
  return details.join(" · ");
};

/** For a button or a question about one document: many letters have the same title. */
export const libraryItemName = (item: LibraryItem) =>
  [libraryItemTitle(item), libraryItemDetails(item)].filter(Boolean).join(" · ");

export const libraryItemType = ({ kind }: LibraryItem) => (kind === "cv" ? "CV" : getDocumentTypeLabel(kind));

const searchedValues = (item: LibraryItem) => {
  if (item.kind === "cv") {
    const { prenom, nom, titre, email, ville } = item.cv.content ?? {};
    return [prenom, nom, titre, email, ville];
  }
  const { objet, expediteurNom, destinataireNom, destinataireEntreprise } = item.document.contenu;
  return [item.document.titre, objet, expediteurNom, destinataireNom, destinataireEntreprise];
};

/** Without a chosen kind, every kind is shown. */
export const filterLibraryItems = (items: readonly LibraryItem[], search: string, kinds: readonly string[]) =>
  searchRows(items, search, (item) => [libraryItemType(item), ...searchedValues(item).map(textOf)]).filter(
    ({ kind }) => kinds.length === 0 || kinds.includes(kind),
  );
