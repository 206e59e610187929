/*
 * Builds the list of models that have a public page and answers questions about it: find one, list
 * a type, get its addresses, pick related ones. CVs, letters and job requests come from different
 * sources, and two builders bring them to one entry shape, so pages need not know the difference.
 * The list is built once when the module loads. Its order matters, because the related models are
 * taken from the positions that follow an entry.
 */
import { cvModelsPath } from "@/core/navigation/appPaths";
import { getCataloguePicture } from "@/documents/model/modelThumbnails";
import { getDocumentTypeLabel } from "@/documents/records/createDocument";
import { type CvModelId, cvRegistryModelIds, publicCvModelName } from "@/documents/records/cvModelIds";
import { type DocumentModel, documentModels } from "@/documents/records/documentModels";
import type { TasmioDocumentType } from "@/documents/records/tasmioDocument";
import { cvModelSeoTexts, type ModelTexts } from "./cvModelSeoTexts";

export type PublicModelType = "cv" | TasmioDocumentType;

/**
 * `ModelTexts` supplies the summary, introduction, usage and highlights. CVs have them written per
 * model, while the other types compose them from the style's data.
 */
export type PublicModelEntry = ModelTexts & {
  /** "ats" for a CV, "lettre-moderne" for a letter or a job request. */
  id: string;
  type: PublicModelType;
  /** The id without its type: what the editors call the model. */
  model: string;
  name: string;
  pageTitle: string;
  description: string;
  imagePath: string;
};

/**
 * For a CV, `id` and `model` are the same string, with no type prefix.
 */
const cvEntry = (id: CvModelId): PublicModelEntry => {
  const name = publicCvModelName(id);
  const texts = cvModelSeoTexts[id];
  return {
    ...texts,
    id,
    type: "cv",
    model: id,
    name,
    pageTitle: `Modèle de CV ${name}`,
    description: `Modèle de CV ${name} : ${texts.summary} Découvrez son aperçu sur TASMIO.`,
    imagePath: getCataloguePicture("cv", id).src,
  };
};

/**
 * Each text completes the sentence "vous aide à …" in the introduction, so it must begin with an
 * infinitive and have no final full stop.
 */
const purposes: Record<TasmioDocumentType, string> = {
  lettre:
    "présenter votre intérêt pour un poste, à relier votre parcours aux besoins de l’employeur et à conclure votre candidature",
  demande: "présenter le motif de votre démarche, à identifier son destinataire et à organiser une demande formelle",
};

/**
 * Called once per type for each style, so one style gives two entries. The type in the id keeps
 * them apart: "executif" gives "lettre-executif" and "demande-executif", the latter titled "Modèle
 * de demande d’emploi Exécutif".
 */
const documentEntry = (
  type: TasmioDocumentType,
  { model, nom, description, usage, apparence }: DocumentModel,
): PublicModelEntry => {
  const kind = getDocumentTypeLabel(type).toLowerCase();
  const pageTitle = `Modèle de ${kind} ${nom}`;
  return {
    id: `${type}-${model}`,
    type,
    model,
    name: nom,
    pageTitle,
    description: `${pageTitle} sur TASMIO. ${description} Aperçu et personnalisation en ligne.`,
    summary: `${description} Un style destiné aux candidatures dans les domaines suivants : ${usage}.`,
    introduction: `Cette ${kind} au style ${nom.toLowerCase()} vous aide à ${purposes[type]}. ${description}`,
    usage,
    highlights: [
      `Typographie ${apparence.police} et mise en page ${apparence.alignement === "justify" ? "justifiée" : "alignée à gauche"}.`,
      "Coordonnées, objet, destinataire et corps du texte sont organisés sur une page.",
      "Le contenu se modifie pour s’adapter au poste et à l’employeur.",
    ],
    imagePath: getCataloguePicture(type, model).src,
  };
};

/** Every model that has a public page. It imports no renderer, so that the pages that list models stay light. */
export const publicModelCatalog: readonly PublicModelEntry[] = [
  ...cvRegistryModelIds.map(cvEntry),
  ...documentModels.map((model) => documentEntry("lettre", model)),
  ...documentModels.map((model) => documentEntry("demande", model)),
];

/**
 * Accepts `undefined` so that a route parameter can be passed as it is; no entry matches it, and
 * the result is `undefined` as for an unknown id.
 */
export const findPublicModel = (id: string | undefined) => publicModelCatalog.find((entry) => entry.id === id);

/**
 * Keeps the catalogue order, on which the choice of neighbours rests.
 */
export const publicModelsOfType = (type: PublicModelType) => publicModelCatalog.filter((entry) => entry.type === type);

export const getPublicModelPreviewHref = (id: string) => `${cvModelsPath}/${encodeURIComponent(id)}/apercu`;

/**
 * Takes the style name and not the id, because the type is already given by the path.
 * "demande-executif" leads to `assistant-document/demande` with `model=executif`.
 */
export const getPublicModelCreateHref = ({ type, model }: PublicModelEntry) =>
  type === "cv"
    ? `/espace/tasmio/assistant-cv/infos?new=1&model=${encodeURIComponent(model)}`
    : `/espace/tasmio/assistant-document/${type}/document?intent=create&model=${encodeURIComponent(model)}`;

/** The next three models of the same type, then the same style (or else the first) in each of the other types. */
export const getRelatedPublicModels = (entry: PublicModelEntry) => {
  const sameType = publicModelsOfType(entry.type);
  const position = sameType.findIndex(({ id }) => id === entry.id);
  // Without this stop, a position of -1 would quietly return the first three models as neighbours.
  if (position < 0) throw new Error("Le modèle TASMIO public est absent du catalogue.");
  // Puts what follows the entry before what precedes it, then keeps three. For the last entry the
  // first slice is empty, so the list starts again from its top. The entry itself is in neither
  // slice.
  const neighbours = [...sameType.slice(position + 1), ...sameType.slice(0, position)].slice(0, 3);
  // Other types come in this fixed order. `slice(0, 1)` gives an empty array for a type without
  // entries, which `flatMap` drops, where an index would add `undefined`.
  const counterparts = (["cv", "lettre", "demande"] as const)
    .filter((type) => type !== entry.type)
    .map(publicModelsOfType)
    .flatMap((entries) => entries.find(({ model }) => model === entry.model) ?? entries.slice(0, 1));
  return [...neighbours, ...counterparts];
};
