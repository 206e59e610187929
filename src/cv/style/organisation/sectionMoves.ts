import { getVisibleSectionKeys, sortSectionKeys } from "@/documents/records/activeSections";
import type { Cv } from "@/documents/records/cv";
import type { ColumnSide } from "@/documents/records/cvLayout";
import { modelPresets } from "@/documents/records/modelPresets";
import { findCustomSection, listCustomSections } from "@/documents/records/sectionContent";
import { defaultSectionTitles, isCustomSectionKey, type SectionKey } from "@/documents/records/sectionKeys";
import type { CvStylePatch } from "../cvStylePatch";
import { getChildrenForSection } from "./sectionItems";

const sidebarSections: SectionKey[] = ["infos", "qualites", "centreInterets", "langues", "competences"];

export const supportsPositions = ({ modelCv }: Cv) => modelPresets[modelCv].leftSections !== undefined;

/** A one-column model has everything on its left, whatever placement is stored. */
export const sideOf = (cv: Cv, key: SectionKey): ColumnSide => {
  if (!supportsPositions(cv)) return "leftAtoms";
  const stored = cv.layout.placementSections[key];
  if (stored === "leftAtoms" || stored === "rightAtoms") return stored;
  const isLeft = cv.modelCv === "timeline" ? key !== "infos" : sidebarSections.includes(key);
  return isLeft ? "leftAtoms" : "rightAtoms";
};

const orderVisibleSections = (cv: Cv) => sortSectionKeys(getVisibleSectionKeys(cv), cv.layout.ordreSection);

const isShown = (cv: Cv, key: SectionKey) => getChildrenForSection(cv, key).length > 0;

/** The rows of a column: its sections that have something to show, in order. */
export const shownSections = (cv: Cv, side: ColumnSide) =>
  orderVisibleSections(cv).filter((key) => sideOf(cv, key) === side && isShown(cv, key));

const placementsWith = (cv: Cv, key: SectionKey, side: ColumnSide) =>
  supportsPositions(cv) ? { ...cv.layout.placementSections, [key]: side } : cv.layout.placementSections;

/** Changes the column and leaves the order. */
export const setSectionSide = (cv: Cv, key: SectionKey, side: ColumnSide): CvStylePatch => ({
  layout: { placementSections: placementsWith(cv, key, side) },
});

/** A pointer drop: the section takes the place of `target` in that column, or without one goes to its end. */
export const dropSection = (cv: Cv, key: SectionKey, side: ColumnSide, target?: SectionKey): CvStylePatch => {
  const column = (columnSide: ColumnSide) => {
    const rows = shownSections(cv, columnSide);
    const others = rows.filter((row) => row !== key);
    if (columnSide === side) others.splice(target ? rows.indexOf(target) : others.length, 0, key);
    return others;
  };
  const hidden = orderVisibleSections(cv).filter((other) => !isShown(cv, other));
  const ordreSection = [...column("leftAtoms"), ...column("rightAtoms"), ...hidden];
  return { layout: { ordreSection, placementSections: placementsWith(cv, key, side) } };
};

/** A touch drop: before the row shown at `index`, its own counted, else after the last. Hidden sections stay put. */
export const placeSectionInColumn = (cv: Cv, key: SectionKey, side: ColumnSide, index: number): CvStylePatch => {
  const rows = shownSections(cv, side);
  const next = rows[index];
  if (next === key) return {};
  const column = (columnSide: ColumnSide) => {
    const others = orderVisibleSections(cv).filter((other) => other !== key && sideOf(cv, other) === columnSide);
    if (columnSide !== side) return others;
    const last = rows.filter((row) => row !== key).at(-1);
    const afterLast = last ? others.indexOf(last) + 1 : others.length;
    others.splice(next ? others.indexOf(next) : afterLast, 0, key);
    return others;
  };
  const ordreSection = [...column("leftAtoms"), ...column("rightAtoms")];
  return { layout: { ordreSection, placementSections: placementsWith(cv, key, side) } };
};

/** A blank text brings back the generic title. A custom section holds its title itself, in the content. */
export const renameSection = (cv: Cv, key: SectionKey, text: string): CvStylePatch => {
  const titre = text.trim();
  if (!isCustomSectionKey(key))
    return { layout: { titresSections: { ...cv.layout.titresSections, [key]: titre || defaultSectionTitles[key] } } };
  const renamed = findCustomSection(cv.content, key);
  const sectionsPersonnalisees = listCustomSections(cv.content).map((section) =>
    section.id === renamed?.id ? { ...section, titre } : section,
  );
  return { content: { sectionsPersonnalisees } };
};
