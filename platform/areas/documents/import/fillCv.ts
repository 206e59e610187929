import type { CvCustomSection, StoredCv } from "@/documents/records/cv";
import { datedSections, type KnownSectionKey, tagSections } from "@/documents/records/sectionKeys";
import { type Phrase, toHtml, toLines, toParagraphs } from "./phrases";
import { joinHeads, readDatedItems } from "./readDatedItems";
import { readInfos } from "./readInfos";
import { readLanguages, readTags } from "./readTags";
import { splitSections } from "./splitSections";

/**
 * What plain rules find in a CV. They stand in for the analysis service: they invent nothing, and what no field takes
 * goes into sections of the person's own.
 */
export const fillCv = (phrases: Phrase[]) => {
  const sections = splitSections(phrases);
  const under = (key: KnownSectionKey) => sections.find((section) => section.key === key)?.phrases ?? [];
  const htmlOf = (content: Phrase[]) => toHtml(toParagraphs(toLines(content)));
  const { infos, others } = readInfos(under("infos"), readDatedItems(under("experiences")));
  // A document without any known title keeps its text in one piece, for the person to sort out.
  const hasTitles = sections.length > 1;

  const own: CvCustomSection[] = sections
    .filter(({ key }) => key === null)
    .map(({ title, phrases: content }) => ({ titre: title, contenu: htmlOf(joinHeads(content)) }))
    .concat(hasTitles && others.length > 0 ? { titre: "Autres informations", contenu: toHtml(others) } : [])
    .map((section, index) => ({ id: `import-${index + 1}`, ...section }));
  return {
    content: {
      ...infos,
      profil: htmlOf(under(hasTitles ? "profil" : "infos")),
      ...Object.fromEntries(datedSections.map((key) => [key, readDatedItems(under(key))])),
      ...Object.fromEntries(tagSections.map((key) => [key, readTags(under(key))])),
      langues: readLanguages(under("langues")),
      sectionsPersonnalisees: own,
      footer: htmlOf(under("signature")),
    },
    layout: {
      titresSections: Object.fromEntries(sections.flatMap(({ key, title }) => (key && title ? [[key, title]] : []))),
    },
  } satisfies StoredCv;
};
