import { getVisibleSectionKeys, resolveActiveSections, sortSectionKeys } from "./activeSections";
import { type CvContent, defaultCvContent } from "./cv";
import { type CvMargins, normalizeMargins } from "./cvMargins";
import {
  type CompactSectionKey,
  defaultSectionTitles,
  isKnownSectionKey,
  normalizeSectionKey,
  type SectionKey,
} from "./sectionKeys";

export type ColumnSide = "leftAtoms" | "rightAtoms";

export type CvLayout = {
  sectionsActives: SectionKey[];
  ordreSection: SectionKey[];
  /** The order of the items inside sections, kept for the style panel. */
  ordreSousSection: Record<string, unknown>;
  /** A section that is missing here goes to the side that the renderer chooses. */
  placementSections: Record<string, ColumnSide>;
  titresSections: Record<string, string>;
  sectionColumns: Partial<Record<CompactSectionKey, number>>;
  margins: CvMargins;
};

/** A title for each known section: the given one, or the generic one where that is blank. */
export const buildSectionTitles = (titles?: Record<string, unknown> | null) => {
  const result = { ...defaultSectionTitles };
  for (const [storedKey, title] of Object.entries(titles ?? {})) {
    const key = normalizeSectionKey(storedKey);
    if (isKnownSectionKey(key) && typeof title === "string" && title.trim()) result[key] = title;
  }
  return result;
};

/** Every visible section exactly once, starting with those that `order` lists. */
export const resolveSectionOrder = (order: unknown, content: CvContent, sectionsActives: SectionKey[]) =>
  sortSectionKeys(getVisibleSectionKeys({ content, layout: { sectionsActives } }), Array.isArray(order) ? order : []);

export const normalizeCvLayout = (layout?: Partial<CvLayout> | null, content = defaultCvContent): CvLayout => {
  const sectionsActives = resolveActiveSections(layout?.sectionsActives, content);
  return {
    ...layout,
    sectionsActives,
    ordreSection: resolveSectionOrder(layout?.ordreSection, content, sectionsActives),
    ordreSousSection: layout?.ordreSousSection ?? {},
    placementSections: layout?.placementSections ?? {},
    titresSections: buildSectionTitles(layout?.titresSections),
    sectionColumns: layout?.sectionColumns ?? {},
    margins: normalizeMargins(layout?.margins),
  };
};
