import type { StoredCv } from "./cv";
import {
  customSectionKeys,
  findCustomSection,
  parseListValue,
  sectionHasContent,
  sectionPlainText,
} from "./sectionContent";
import {
  baseCvSections,
  cvSectionOrder,
  defaultSectionTitles,
  isCustomSectionKey,
  isKnownSectionKey,
  normalizeSectionKey,
  optionalCvSections,
  type SectionKey,
} from "./sectionKeys";

const knownKeysOf = (entries: unknown[]) => entries.flatMap((entry) => normalizeSectionKey(entry) ?? []);

/** The base sections, then the listed ones. Without a list, whatever has content is switched on. */
export const resolveActiveSections = (sectionsActives: unknown, content: StoredCv["content"]): SectionKey[] => {
  const added = Array.isArray(sectionsActives)
    ? knownKeysOf(sectionsActives)
    : [...optionalCvSections, ...customSectionKeys(content)].filter((key) => sectionHasContent(content, key));
  return [...new Set([...baseCvSections, ...added])];
};

/** The editor's steps: all custom sections share one. */
export const getActiveSectionSteps = (cv?: StoredCv | null) => {
  const active = resolveActiveSections(cv?.layout?.sectionsActives, cv?.content);
  return cvSectionOrder.filter((key) => active.includes(key));
};

/** The sections that are switched on, each custom section under its own key. */
export const getVisibleSectionKeys = (cv?: StoredCv | null): SectionKey[] => {
  const active = resolveActiveSections(cv?.layout?.sectionsActives, cv?.content);
  const showsAllCustomSections = active.includes("sectionsPersonnalisees");
  return [
    ...cvSectionOrder.filter((key) => key !== "sectionsPersonnalisees" && active.includes(key)),
    ...customSectionKeys(cv?.content).filter((key) => showsAllCustomSections || active.includes(key)),
  ];
};

/** Each of `keys` once: first those that `order` lists, in that order, then the others. */
export const sortSectionKeys = (keys: readonly SectionKey[], order: unknown[]) => [
  ...new Set([...knownKeysOf(order).filter((key) => keys.includes(key)), ...keys]),
];

/** The sections to draw: visible, not empty, in the person's order, the signature last. */
export const getRenderSectionOrder = (cv?: StoredCv | null): SectionKey[] => {
  const filled = getVisibleSectionKeys(cv).filter((key) => sectionHasContent(cv?.content, key));
  const order = sortSectionKeys(filled, parseListValue(cv?.layout?.ordreSection));
  return order.includes("signature") ? [...order.filter((key) => key !== "signature"), "signature"] : order;
};

export const getSectionTitle = (cv: StoredCv, key: string) => {
  if (isCustomSectionKey(key))
    return sectionPlainText(findCustomSection(cv.content, key)?.titre) || "Section personnalisée";
  const stored = cv.layout?.titresSections?.[key];
  if (typeof stored === "string" && stored !== "") return stored;
  return isKnownSectionKey(key) ? defaultSectionTitles[key] : key;
};
