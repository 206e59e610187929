/*
 * Maps each CV model to the frame of its pages: how its atoms are obtained, which classes the
 * container, columns, sections and pages carry, and what is drawn around the content. One factory
 * serves the models of a single column and another those of two; Azur is written out, since it has
 * four zones. createTasmioDocumentDefinition fetches the entry by id, asks it for the columns and
 * decorations, then hands the classes and callbacks on to the layout. A frame and its model must
 * agree, because the frame decides which render method is called.
 */
import type { ReactNode } from "react";
import type { DocumentStyle } from "../atoms/documentDefinition";
import { type CvModelId, isCvModelId } from "../records/cvModelIds";
import { cvSectionOrder, isCompactSection } from "../records/sectionKeys";
import type { CvDecorations, CvModel, CvModelData, CvRenderContext, TwoColumnAtoms } from "./cvModel";

/** How a model's pages are framed: columns, classes and decorations. */
export type CvModelPageConfig = {
  getModelData: (model: CvModel, context: CvRenderContext) => CvModelData;
  containerClass: string | null;
  /**
   * Stands in the order of the columns, left before right in twoColumnPageConfig; null for a
   * column without a class.
   */
  columnClasses: (string | null)[];
  sectionClass: (section: string) => string;
  pageClass: (modelId: string) => string;
  /**
   * Page indexes count from 0, so a decoration for the first page tests for 0. Null means that the
   * model has no background.
   */
  renderBg: ((pageIndex: number, couleurCv: string) => ReactNode) | null;
  renderColumnHeader:
    | ((pageIndex: number, columnIndex: number, decorations: CvDecorations, couleurCv: string) => ReactNode)
    | null;
  columnStyle: ((pageIndex: number, columnIndex: number) => DocumentStyle | null) | null;
};

/** The sections whose entries are set apart by the paragraph gap. */
export const paragraphItemSections: readonly string[] = cvSectionOrder.filter(
  (key) => key !== "profil" && key !== "sectionsPersonnalisees",
);

/**
 * A condition that fails leaves `false` in the list, and the filter removes it. "profil" never
 * takes the paragraph class, since paragraphItemSections excludes it.
 */
export const sectionClassName = (baseClass: string, section: string) =>
  [
    baseClass,
    paragraphItemSections.includes(section) && "cv-paragraph-items",
    isCompactSection(section) && "cv-compact-section",
  ]
    .filter(Boolean)
    .join(" ");

export const defaultSectionClass = (section: string) => sectionClassName("cv-section", section);

/**
 * Takes the id first, so that a configuration can keep the returned function as its sectionClass.
 * For "azur" the base is "cv-section cv-azur-section": the common class stays, and the model's own
 * is added to it.
 */
const modelSectionClass = (modelId: CvModelId) => (section: string) =>
  sectionClassName(`cv-section cv-${modelId}-section`, section);

/**
 * The id "rubis" gives "cv-page-rubis cv-model-rubis". An empty id would give class names without
 * an ending, so it throws.
 */
export const modelPageClass = (modelId: string) => {
  if (!modelId) throw new Error("L’identifiant du modèle CV est requis.");
  return `cv-page-${modelId} cv-model-${modelId}`;
};

/**
 * The method is optional in CvModel. A model framed in two columns without it fails here with its
 * id in the message, instead of with a call on undefined.
 */
export const renderModelTwoColumns = (model: CvModel, context: CvRenderContext) => {
  if (!model.renderAtomsTwoColumns)
    throw new Error(`Le modèle ${model.id} n’implémente pas l’architecture TwoColumns.`);
  return model.renderAtomsTwoColumns(context);
};

export const toTwoColumnModelData = ({ leftAtoms, rightAtoms }: TwoColumnAtoms): CvModelData => {
  // The left side is either a bare list of atoms or an object that carries decorations too.
  // Wrapping the list lets one destructuring serve both, and absent decorations become null.
  const { atoms, photo = null, pageOverlay = null } = Array.isArray(leftAtoms) ? { atoms: leftAtoms } : leftAtoms;
  return { columns: [atoms, rightAtoms], photo, pageOverlay };
};

/** A page background with one empty element for each part, classed `{className}-{part}`. */
const background = (className: string, parts: string[] = []) => (
  <div className={`${className} document-pdf-bleed-decoration`}>
    {parts.map((part) => (
      <div key={part} className={`${className}-${part}`} />
    ))}
  </div>
);

export const oneColumnPageConfig = (backgroundClass?: string): CvModelPageConfig => ({
  // `columns` is a list of columns, so the single list of atoms is wrapped in another array. Such
  // a model passes no photo or overlay.
  getModelData: (model, context) => ({ columns: [model.renderAtoms(context)] }),
  containerClass: null,
  columnClasses: [null],
  sectionClass: defaultSectionClass,
  pageClass: modelPageClass,
  renderBg: backgroundClass ? () => background(backgroundClass) : null,
  renderColumnHeader: null,
  columnStyle: null,
});

/** The columns take the classes `{containerClass}-gauche` and `{containerClass}-droite`. */
export const twoColumnPageConfig = (
  containerClass: string,
  renderBg: CvModelPageConfig["renderBg"],
  sectionClass = defaultSectionClass,
  renderColumnHeader: CvModelPageConfig["renderColumnHeader"] = null,
): CvModelPageConfig => ({
  // The check for the render method runs when a document is built, not when the configurations are
  // created, so one faulty model doesn't stop the others from loading.
  getModelData: (model, context) => toTwoColumnModelData(renderModelTwoColumns(model, context)),
  containerClass,
  columnClasses: [`${containerClass}-gauche`, `${containerClass}-droite`],
  sectionClass,
  pageClass: modelPageClass,
  renderBg,
  renderColumnHeader,
  columnStyle: null,
});

/**
 * The box appears on the first page's left column even without a photo; it is then empty and
 * hidden from screen readers. On other pages and columns there is no header.
 */
const elegantPhotoHeader = (pageIndex: number, columnIndex: number, { photo }: CvDecorations) =>
  pageIndex === 0 && columnIndex === 0 ? (
    <div className="cv-elegant-photo-header" aria-hidden={photo ? undefined : true}>
      {photo}
    </div>
  ) : null;

/**
 * Column indexes run through the zones row by row: 0 and 1 are the left and right of "ligne-2", 2
 * and 3 those of "ligne-3". The callbacks below rely on that order.
 */
const azurPageConfig: CvModelPageConfig = {
  getModelData: (model, context) => {
    if (!model.renderModelData) throw new Error("Le modèle Azur n’implémente pas son rendu dédié.");
    return model.renderModelData(context);
  },
  containerClass: "cv-azur-contenus",
  columnClasses: ["2-gauche", "2-droite", "3-gauche", "3-droite"].map((zone) => `cv-azur-zone cv-azur-ligne-${zone}`),
  sectionClass: modelSectionClass("azur"),
  pageClass: modelPageClass,
  // The header part is drawn on the first page only, the footer part on each page.
  renderBg: (pageIndex) => background("cv-azur-fond", pageIndex === 0 ? ["entete", "pied"] : ["pied"]),
  renderColumnHeader: null,
  // Indexes 0 and 1, the upper pair of zones, take the height of their content. Null sets no
  // inline style on the lower pair.
  columnStyle: (_pageIndex, columnIndex) => (columnIndex < 2 ? { height: "auto" } : null),
};

const bothSides = ["gauche", "droite"];

/**
 * The Record type makes the compiler ask for an entry for each model id. The entries are created
 * once and shared by all documents, so they must not hold anything that belongs to one CV.
 */
export const cvModelPageConfigs: Readonly<Record<CvModelId, CvModelPageConfig>> = {
  classique: oneColumnPageConfig(),
  ats: oneColumnPageConfig("cv-ats-fond"),
  signature: oneColumnPageConfig("cv-signature-fond"),
  moderne: twoColumnPageConfig("cv-moderne-contenus", () => background("cv-moderne-fond", bothSides)),
  corail: twoColumnPageConfig("cv-corail-contenus", () => background("cv-corail-fond", bothSides)),
  elegant: twoColumnPageConfig(
    "cv-elegant-contenus",
    () => background("cv-elegant-fond", bothSides),
    defaultSectionClass,
    elegantPhotoHeader,
  ),
  timeline: twoColumnPageConfig(
    "cv-timeline-contenus",
    () => background("cv-timeline-fond"),
    modelSectionClass("timeline"),
  ),
  rubis: twoColumnPageConfig("cv-rubis-contenus", () => background("cv-rubis-fond"), modelSectionClass("rubis")),
  diagonal: twoColumnPageConfig(
    "cv-diagonal-contenus",
    () => background("cv-diagonal-fond", ["sombre", "accent"]),
    modelSectionClass("diagonal"),
  ),
  prisme: twoColumnPageConfig(
    "cv-prisme-contenus",
    (pageIndex) => background("cv-prisme-fond", pageIndex === 0 ? ["gauche", "entete"] : ["gauche"]),
    modelSectionClass("prisme"),
  ),
  azur: azurPageConfig,
  nocturne: twoColumnPageConfig(
    "cv-nocturne-contenus",
    () => background("cv-nocturne-fond", ["clair", "haut", "bas"]),
    modelSectionClass("nocturne"),
  ),
  studio: twoColumnPageConfig(
    "cv-studio-contenus",
    () => background("cv-studio-fond", ["gauche"]),
    modelSectionClass("studio"),
  ),
};

export const getModelPageConfig = (modelId: string) => {
  // Narrows the text to a known id, so that an unknown one throws here and not later, on a
  // property of undefined.
  if (!isCvModelId(modelId)) throw new Error(`Configuration de rendu introuvable pour ${modelId}.`);
  return cvModelPageConfigs[modelId];
};

/** No model adds a page style; margins that leave no room are refused here. */
export const buildModelPageStyle = (_modelId: string, innerWidth: number): DocumentStyle => {
  // Side margins of 110 and 100 leave a width of 0 and are refused, as are larger ones and a width
  // that is NaN.
  if (!Number.isFinite(innerWidth) || innerWidth <= 0)
    throw new Error("La largeur intérieure de page CV est invalide.");
  return {};
};
