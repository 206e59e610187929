import { isPlainObject } from "@/core/values/isPlainObject";
import type { CvContent } from "@/documents/records/cv";
import { isNamedLanguage, itemHasContent, parseListValue } from "@/documents/records/sectionContent";
import {
  isCustomSectionKey,
  isItemListSection,
  isKnownSectionKey,
  isTagSection,
  type KnownSectionKey,
} from "@/documents/records/sectionKeys";

/** `focusIndex` is the stored position of the one item to edit; without it the whole section is. */
export type OpenSection = { section: KnownSectionKey; focusIndex?: number };

const isPrinted = (section: KnownSectionKey, item: unknown) => {
  if (section === "langues") return isNamedLanguage(item);
  if (isTagSection(section)) return typeof item === "string" && item.trim() !== "";
  return isItemListSection(section) && isPlainObject(item) && itemHasContent(item);
};

/** What a click on the preview opens. `shownIndex` counts the printed items only, which leaves out the blank ones. */
export const clickedSection = (
  content: Partial<CvContent>,
  key: string,
  shownIndex: number | null,
): OpenSection | null => {
  if (key === "LunevoHeader" || key === "identite") return { section: "infos" };
  if (isCustomSectionKey(key)) return { section: "sectionsPersonnalisees" };
  if (!isKnownSectionKey(key)) return null;
  const printed = parseListValue(content[key]).flatMap((item, position) => (isPrinted(key, item) ? [position] : []));
  return { section: key, focusIndex: shownIndex === null ? undefined : printed[shownIndex] };
};
