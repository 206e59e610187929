import { isPlainObject } from "@/core/values/isPlainObject";
import { getSectionTitle } from "@/documents/records/activeSections";
import type { Cv } from "@/documents/records/cv";
import {
  hasVisibleText,
  itemHasContent,
  parseListValue,
  sectionHasContent,
  sectionPlainText,
} from "@/documents/records/sectionContent";
import { isCustomSectionKey, type SectionKey } from "@/documents/records/sectionKeys";
import type { CvStylePatch } from "../cvStylePatch";

/** `position` is the item's index in the stored list, which may also hold blank entries. */
export type SectionItem = { position: number; label: string };

const blockLabels: Partial<Record<SectionKey, string>> = { infos: "Infos", profil: "Profil", signature: "Signature" };

const labelFields: Partial<Record<SectionKey, string>> = {
  langues: "nom",
  references: "nom",
  benevolats: "organisation",
  portfolio: "label",
};

/** The items that have something to show. A section that is not a list is its own single item. */
export const getChildrenForSection = (cv: Cv, key: SectionKey): SectionItem[] => {
  const blockLabel = isCustomSectionKey(key) ? getSectionTitle(cv, key) : blockLabels[key];
  if (blockLabel) return sectionHasContent(cv.content, key) ? [{ position: 0, label: blockLabel }] : [];

  return parseListValue(cv.content[key]).flatMap((item, position) => {
    const name = isPlainObject(item) ? item[labelFields[key] ?? "titre"] : item;
    const isShown = key === "langues" ? hasVisibleText(name) : itemHasContent(item);
    return isShown ? [{ position, label: sectionPlainText(name) || "Sans titre" }] : [];
  });
};

/** `from` and `to` count the items shown. The content itself takes the new order, without its blank entries. */
export const reorderSectionItems = (cv: Cv, key: SectionKey, from: number, to: number): CvStylePatch => {
  const stored = parseListValue(cv.content[key]);
  const positions = getChildrenForSection(cv, key).map(({ position }) => position);
  positions.splice(to, 0, ...positions.splice(from, 1));
  return {
    content: { [key]: positions.map((position) => stored[position]) },
    layout: { ordreSousSection: { ...cv.layout.ordreSousSection, [key]: positions.map(String) } },
  };
};
