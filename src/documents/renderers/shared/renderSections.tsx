import type { ReactNode } from "react";
import { formatPrimitiveValue } from "@/core/values/valueFormatting";
import type { DocumentAtom } from "../../atoms/documentDefinition";
import { sectionDescription, toDatedItems } from "../../model/cvItems";
import { formatSectionTitle } from "../../model/cvText";
import { sanitizeCvHtml } from "../../model/sanitizeCvHtml";
import { getRenderSectionOrder, getSectionTitle } from "../../records/activeSections";
import type { Cv, CvLanguage } from "../../records/cv";
import type { ColumnSide } from "../../records/cvLayout";
import { findCustomSection, hasVisibleText, isNamedLanguage, parseListValue } from "../../records/sectionContent";
import { isCustomSectionKey, isTagSection, type SectionKey } from "../../records/sectionKeys";
import { formatItemDateRange } from "./formatItemDateRange";
import { cvFieldText, withNoBreakSpaces } from "./infoRows";
import { SignatureFooterBlock } from "./SignatureBlock";

export type DrawnSection = {
  key: SectionKey;
  side: ColumnSide;
  /** The numbers count from 1 across both columns. */
  numberedTitle: string;
};

/** An entry of any list section, as trimmed texts. `description` is HTML, for `RichText`. */
export type DrawnItem = { titre: string; lieu: string; ville: string; period: string; description: string };

/** How a model draws each kind of content. The loop adds `section`, `subIndex` and `kind` to the atoms. */
export type SectionViews = {
  /** The column of a section without a stored placement. Absent for a one-column model: all goes to `leftAtoms`. */
  defaultSide?: (key: SectionKey) => ColumnSide;
  /** See `formatItemDateRange`. */
  dropsEmptyDates?: boolean;
  drawsNumericTags?: boolean;
  /** Null when the content holds its own title. */
  title: (section: DrawnSection) => DocumentAtom | null;
  /** The whole section, `title` included where it is wanted. The section is numbered only with its title. */
  infos: (title: DocumentAtom[], section: DrawnSection) => DocumentAtom[];
  profile: (html: string, section: DrawnSection) => DocumentAtom;
  custom: (html: string, section: DrawnSection) => DocumentAtom;
  tag: (tag: string, index: number, section: DrawnSection) => DocumentAtom;
  language: (language: CvLanguage, index: number, section: DrawnSection) => DocumentAtom;
  item: (item: DrawnItem, index: number, section: DrawnSection) => DocumentAtom;
  signature: (block: ReactNode, section: DrawnSection) => DocumentAtom;
};

/** A `defaultSide` that puts the given sections left and the others right. */
export const leftByDefault =
  (keys: readonly SectionKey[]) =>
  (key: SectionKey): ColumnSide =>
    keys.includes(key) ? "leftAtoms" : "rightAtoms";

const sideOf = ({ layout }: Cv, key: SectionKey, { defaultSide }: SectionViews): ColumnSide => {
  if (!defaultSide) return "leftAtoms";
  const stored = layout.placementSections[key];
  return stored === "leftAtoms" || stored === "rightAtoms" ? stored : defaultSide(key);
};

/** Empty when the sanitiser leaves nothing to read. */
const readableHtml = (html: string) => (html && hasVisibleText(sanitizeCvHtml(html)) ? html : "");

const contentAtoms = ({ content, render }: Cv, section: DrawnSection, views: SectionViews): DocumentAtom[] => {
  const { key } = section;
  const richText = (html: string, view: SectionViews["profile"]) => (readableHtml(html) ? [view(html, section)] : []);
  const entries = <Entry,>(list: Entry[], view: (entry: Entry, index: number, section: DrawnSection) => DocumentAtom) =>
    list.map((entry, subIndex) => ({ ...view(entry, subIndex, section), subIndex }));

  if (key === "profil") return richText(cvFieldText(content.profil), views.profile);
  if (isCustomSectionKey(key))
    return richText(
      formatPrimitiveValue(findCustomSection(content, key)?.contenu, "section personnalisée"),
      views.custom,
    );
  if (key === "langues") return entries(parseListValue(content.langues).filter(isNamedLanguage), views.language);
  if (isTagSection(key)) {
    const tags = parseListValue(content[key]).filter((tag) => typeof tag === "string" || views.drawsNumericTags);
    return entries(tags.map(cvFieldText).filter(Boolean), views.tag);
  }
  const items = toDatedItems(key, content[key]).map((item) => ({
    titre: withNoBreakSpaces(cvFieldText(item.titre)),
    lieu: withNoBreakSpaces(cvFieldText(item.lieu)),
    ville: withNoBreakSpaces(cvFieldText(item.ville)),
    period: formatItemDateRange(item, render.dates, views.dropsEmptyDates),
    description: readableHtml(sectionDescription(item.description)),
  }));
  return entries(items, views.item);
};

const sectionAtoms = (cv: Cv, section: DrawnSection, views: SectionViews) => {
  if (section.key === "signature")
    return { atoms: [views.signature(<SignatureFooterBlock content={cv.content} />, section)], isNumbered: false };

  const titleAtom = views.title(section);
  const title: DocumentAtom[] = titleAtom ? [{ ...titleAtom, kind: "title" }] : [];
  const atoms = section.key === "infos" ? views.infos(title, section) : [...title, ...contentAtoms(cv, section, views)];
  if (atoms.every(({ kind }) => kind === "title")) return { atoms: [], isNumbered: false };
  return { atoms, isNumbered: section.key !== "infos" || atoms.some(({ kind }) => kind === "title") };
};

/** Walks the CV's sections in their order and gives each column its atoms. A section that draws nothing takes no number. */
export const renderSections = (cv: Cv, views: SectionViews) => {
  const columns: Record<ColumnSide, DocumentAtom[]> = { leftAtoms: [], rightAtoms: [] };
  let number = 1;
  for (const key of getRenderSectionOrder(cv)) {
    const side = sideOf(cv, key, views);
    const numberedTitle = formatSectionTitle(getSectionTitle(cv, key), number, cv.render.titles);
    const { atoms, isNumbered } = sectionAtoms(cv, { key, side, numberedTitle }, views);
    columns[side].push(...atoms.map((atom) => ({ section: key, ...atom })));
    if (isNumbered) number += 1;
  }
  return columns;
};
