/** Always switched on. */
export const baseCvSections = [
  "infos",
  "profil",
  "diplomes",
  "experiences",
  "formations",
  "competences",
  "langues",
] as const;

/**
 * These sections hold lists of short texts, and sectionHasContent tests their entries as text, not
 * as items with fields.
 */
export const tagSections = ["competences", "qualites", "centreInterets"] as const;
export const datedSections = ["diplomes", "formations", "experiences", "certificats"] as const;
export const complexSections = [
  "projets",
  "references",
  "benevolats",
  "publications",
  "realisations",
  "prixDistinctions",
  "portfolio",
] as const;
export const itemListSections = [...datedSections, ...complexSections] as const;

/** Laid out as a grid of one or two columns. */
export const compactSections = ["certificats", "competences", "qualites", "langues", "centreInterets"] as const;

/**
 * Shown only when switched on. Of the dated sections only certificats is here; the other three are
 * base sections.
 */
export const optionalCvSections = [
  "qualites",
  "centreInterets",
  "certificats",
  ...complexSections,
  "signature",
  "sectionsPersonnalisees",
] as const;

/**
 * The canonical order: sections that a stored order does not mention follow in this sequence, so
 * moving a key changes where they appear in existing CVs.
 */
export const cvSectionOrder = [...baseCvSections, ...optionalCvSections] as const;
export const allCvSections = cvSectionOrder;

export type KnownSectionKey = (typeof cvSectionOrder)[number];
export type CompactSectionKey = (typeof compactSections)[number];
/**
 * The type also admits the bare prefix, which isCustomSectionKey refuses at run time.
 */
export type CustomSectionKey = `customSection:${string}`;
export type SectionKey = KnownSectionKey | CustomSectionKey;

/**
 * Text in any one of these makes the infos section count as filled. Phone numbers and custom
 * fields are lists, so infosHasContent tests them separately.
 */
export const identityFieldKeys = [
  "nom",
  "prenom",
  "email",
  "titre",
  "adresse",
  "postal",
  "ville",
  "photo",
  "dateNaissance",
  "lieuNaissance",
  "permisConduire",
  "sexe",
  "nationalite",
  "etatCivil",
  "cin",
] as const;

/**
 * The Record type requires a title for each known key, so a section added to the lists above does
 * not compile until it has one here.
 */
export const defaultSectionTitles: Record<KnownSectionKey, string> = {
  infos: "On fait connaissance",
  profil: "Votre profil professionnel",
  diplomes: "Vos diplômes",
  experiences: "Expériences professionnelles",
  formations: "Formations",
  competences: "Compétences",
  langues: "Langues",
  qualites: "Qualités",
  centreInterets: "Centres d'intérêt",
  certificats: "Certificats",
  projets: "Projets réalisés",
  references: "Références professionnelles",
  benevolats: "Bénévolat",
  publications: "Publications",
  realisations: "Réalisations",
  prixDistinctions: "Prix et distinctions",
  portfolio: "Portfolio",
  signature: "Bas de page et signature",
  sectionsPersonnalisees: "Sections personnalisées",
};

/**
 * Takes a list and returns a type guard for it. The guard accepts any value and compares strictly,
 * so null, numbers and a different letter case simply give false.
 */
const isOneOf =
  <Key extends string>(keys: readonly Key[]) =>
  (value: unknown): value is Key =>
    keys.some((key) => key === value);

export const isKnownSectionKey = isOneOf(cvSectionOrder);
export const isBaseSectionKey = isOneOf(baseCvSections);
export const isOptionalSectionKey = isOneOf(optionalCvSections);
export const isTagSection = isOneOf(tagSections);
export const isDatedSection = isOneOf(datedSections);
export const isComplexSection = isOneOf(complexSections);
export const isItemListSection = isOneOf(itemListSections);
export const isCompactSection = isOneOf(compactSections);

export const customSectionPrefix = "customSection:";

/**
 * An id must follow the prefix: "customSection:0" passes, "customSection:" does not.
 */
export const isCustomSectionKey = (value: unknown): value is CustomSectionKey =>
  typeof value === "string" && value.startsWith(customSectionPrefix) && value.length > customSectionPrefix.length;

/**
 * "customSection:0" gives "0". Any other key gives an empty text, which matches no custom section
 * because listCustomSections leaves out blank ids.
 */
export const customSectionIdOf = (key: string) =>
  key.startsWith(customSectionPrefix) ? key.slice(customSectionPrefix.length) : "";

/**
 * Returns null for what is not a section key, so callers can drop it. Only the form of a custom
 * key is checked: "customSection:9" passes even if the CV has no such section.
 */
export const normalizeSectionKey = (value: unknown): SectionKey | null => {
  // The one older spelling that is still understood; without this step such a section would be
  // dropped as unknown.
  const key = value === "centre_interets" ? "centreInterets" : value;
  return isCustomSectionKey(key) || isKnownSectionKey(key) ? key : null;
};
