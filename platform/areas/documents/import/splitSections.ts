import { modelSectionTitles } from "@/documents/records/modelSectionTitles";
import { cvSectionOrder, defaultSectionTitles, type KnownSectionKey } from "@/documents/records/sectionKeys";
import { isContactLine, isOnSameLine, joinWrapped, lettersOf, type Phrase } from "./phrases";

/** Usual titles, in French and English, beside those of the application's own models. */
const usualTitles: Partial<Record<KnownSectionKey, string[]>> = {
  infos: ["Informations personnelles", "État civil", "Personal details"],
  profil: ["Profil professionnel", "À propos", "Objectif", "Résumé", "Profile", "Summary", "About me"],
  experiences: ["Expérience", "Experience", "Work experience", "Professional experience", "Employment"],
  diplomes: ["Diplômes", "Études", "Diplômes et formations", "Education"],
  formations: ["Training"],
  competences: ["Compétences techniques", "Skills"],
  langues: ["Languages"],
  centreInterets: ["Loisirs", "Interests", "Hobbies"],
  certificats: ["Certificates"],
  projets: ["Projects"],
};

const keysByTitle = new Map(
  cvSectionOrder.flatMap((key) =>
    [defaultSectionTitles, ...Object.values(modelSectionTitles)]
      .flatMap((titles) => titles[key] ?? [])
      .concat(usualTitles[key] ?? [])
      .map((title) => [lettersOf(title), key] as const),
  ),
);

const keyOfTitle = (text: string) =>
  /\d{3}/.test(text) ? undefined : keysByTitle.get(lettersOf(text.replace(/^([IVX]+|[A-Z])\./, "")));

/** Where the second column begins: between the titles, at the edge that the fewest phrases cross. */
const findGutter = (phrases: Phrase[]) => {
  const titleEdges = phrases.filter(({ text }) => keyOfTitle(text)).map(({ left }) => left);
  const [best] = phrases
    .map(({ left }) => left - 1)
    .filter((x) => titleEdges.some((edge) => edge < x) && titleEdges.some((edge) => edge > x))
    .map((x) => ({ x, crossings: phrases.filter(({ left, right }) => left < x && x < right).length }))
    .sort((a, b) => a.crossings - b.crossings);
  return best && best.crossings < phrases.length / 8 ? best.x : 0;
};

/** Some models print the contact details without a title, under one of these sections. */
const holdsNoContact: KnownSectionKey[] = ["profil", "competences", "qualites", "langues", "centreInterets"];

/** The phrases under each title, column by column. What stands under none belongs to "infos". */
export const splitSections = (read: Phrase[]) => {
  const phrases = joinWrapped(read, (upper, lower) => {
    const both = keyOfTitle(upper.text + lower.text);
    return both && lettersOf(upper.text) && lettersOf(lower.text) ? true : /\s[-|]$/.test(upper.text);
  });
  const gutter = findGutter(phrases);
  const sections = new Map<KnownSectionKey, Phrase[]>();
  for (const isFirstColumn of [true, false]) {
    // The last titles met: several where short sections stand side by side.
    let open: { key: KnownSectionKey; title: Phrase }[] = [];
    for (const phrase of phrases.filter(({ left }) => left < gutter === isFirstColumn)) {
      const titled = keyOfTitle(phrase.text);
      if (titled) {
        open = [...open.filter(({ title }) => isOnSameLine(title, phrase)), { key: titled, title: phrase }];
        continue;
      }
      const above = open.findLast(({ title }) => title.left < phrase.left + phrase.size) ?? open[0];
      if (above && holdsNoContact.includes(above.key) && isContactLine(phrase.text)) above.key = "infos";
      const key = above?.key ?? "infos";
      sections.set(key, [...(sections.get(key) ?? []), phrase]);
    }
  }
  return sections;
};
