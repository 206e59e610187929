import type { KnownSectionKey } from "@/documents/records/sectionKeys";
import { isContactLine } from "./contactLines";
import { isOnSameLine, joinWrapped, lettersOf, type Phrase } from "./phrases";
import { findPeriod } from "./readDatedItems";
import { openTitleReader, type SectionTitle } from "./sectionTitles";

type Section = SectionTitle & { phrases: Phrase[] };

/** Its sense goes on below: narrow columns break "2019 – aujourd’hui" and "2012 à ce jour" in two. */
const unfinished = /\s[|–—-]$|\d à( ce)?$/;

/** Where the second column begins: between the titles, at the edge that the fewest phrases cross. */
const findGutter = (phrases: Phrase[], titles: Phrase[]) => {
  // Titles that end at one edge stand in a margin, beside their text.
  if (titles.every(({ right }) => Math.abs(right - (titles[0]?.right ?? 0)) < 3)) return 0;
  const titleEdges = titles.map(({ left }) => left);
  const [first, last] = [Math.min(...titleEdges), Math.max(...titleEdges)];
  const edges = new Set(phrases.map(({ left }) => left - 1).filter((x) => first < x && x < last));
  const [best] = [...edges]
    .map((x) => ({ x, crossings: phrases.filter(({ left, right }) => left < x && x < right).length }))
    .sort((a, b) => a.crossings - b.crossings);
  return best && best.crossings < phrases.length / 8 ? best.x : 0;
};

/** Some models print the contact details without a title, under one of these sections. */
const holdsNoContact: (KnownSectionKey | null)[] = ["profil", "competences", "qualites", "langues", "centreInterets"];

const columnNames =
  /^(annee|periode|date|diplome|etablissement|poste|fonction|employeur|entreprise|langue|niveau|lu|ecrit|parle)e?s?(et[a-z]+)?$/;

/** The phrases without the names of a table's columns, and the cells under them. */
const readTables = (phrases: Phrase[], isTitle: (phrase: Phrase) => boolean) => {
  const lines: Phrase[][] = [];
  for (const phrase of phrases) {
    const line = lines.at(-1);
    if (line?.[0] && isOnSameLine(line[0], phrase)) line.push(phrase);
    else lines.push([phrase]);
  }

  const content: Phrase[] = [];
  const cells = new Set<Phrase>();
  let isInTable = false;
  for (const [index, line] of lines.entries()) {
    // "Diplômes" beside "Langues" are the titles of two sections.
    const isHead =
      line.length > 1 && !line.every(isTitle) && line.every(({ text }) => columnNames.test(lettersOf(text)));
    // In "Langues, parlé, écrit" the first one is the section's title too, unless another one stands above.
    if (isHead) content.push(...(lines[index - 1]?.some(isTitle) ? [] : line.filter(isTitle)));
    else content.push(...line);

    isInTable = isHead || (isInTable && !line.some(isTitle));
    if (isInTable && !isHead && line.length > 1) for (const cell of line) cells.add(cell);
  }
  return { content, cells };
};

/** The phrases under each title, column by column. What stands under none belongs to "infos", the first section. */
export const splitSections = (read: Phrase[]) => {
  const { readTitle, guessTitle, isWrapped } = openTitleReader(read);
  const { content, cells } = readTables(read, (phrase) => readTitle(phrase) !== undefined);
  const phrases = joinWrapped(
    content,
    (upper, lower, first) =>
      isWrapped(upper, lower) || unfinished.test(upper.text) || (cells.has(first) && /^\p{Ll}/u.test(lower.text)),
  );
  const gutter = findGutter(
    phrases,
    phrases.filter((phrase) => readTitle(phrase)),
  );

  const infos: Section = { key: "infos", title: "", phrases: [] };
  const sections = [infos];
  const openSection = ({ key, title }: SectionTitle) => {
    if (key === "infos") return infos;
    // A title comes again on the next page. Another one for the same fields keeps its text under its own name.
    const same = sections.find((section) => section.title === title);
    const isTaken = sections.some((section) => section.key === key);
    const section = same ?? { key: isTaken ? null : key, title, phrases: [] };
    if (!same) sections.push(section);
    return section;
  };

  for (const isFirstColumn of [true, false]) {
    const column = phrases.filter(({ left }) => left < gutter === isFirstColumn);
    // The last titles met: several where short sections stand side by side.
    let open: { section: Section; titlePhrase: Phrase }[] = [];
    for (const [index, phrase] of column.entries()) {
      const guess = open.length > 0 ? guessTitle(phrase) : undefined;
      // Jobs may be set like the titles, but have their dates beside them.
      const isDated = guess && column.slice(index, index + 3).some(({ text }) => findPeriod(text));
      const title = readTitle(phrase) ?? (isDated ? undefined : guess);
      if (title) {
        const besides = open.filter((before) => isOnSameLine(before.titlePhrase, phrase));
        open = [...besides, { section: openSection(title), titlePhrase: phrase }];
        continue;
      }
      const above = open.findLast(({ titlePhrase }) => titlePhrase.left < phrase.left + phrase.size) ?? open[0];
      if (above && holdsNoContact.includes(above.section.key) && isContactLine(phrase.text)) above.section = infos;
      (above?.section ?? infos).phrases.push(phrase);
    }
  }
  return sections;
};
