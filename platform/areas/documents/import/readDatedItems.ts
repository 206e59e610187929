import { frenchMonthNames, twoDigits } from "@/documents/model/cvDates";
import type { CvDatedItem } from "@/documents/records/cv";
import {
  bullet,
  inReadingOrder,
  isFull,
  isJustBelow,
  isOnSameLine,
  joinWrapped,
  lettersOf,
  type Phrase,
  textsOf,
  toHtml,
  toLines,
  toParagraphs,
} from "./phrases";

const englishMonthNames = "january february march april may june july august september october november december";
const months = [...frenchMonthNames, ...englishMonthNames.split(" ")];

/** Whole, or cut to three or four letters. */
const monthWord = months.flatMap((name) => [name, name.slice(0, 4), name.slice(0, 3)]).join("|");
const day = String.raw`(?<!\d)(?:(?:\d\d?[/. ])?(?:(?<!\p{L})(?:${monthWord})\.? |\d\d?[/.]))?(?:19|20)\d\d\b`;
const today = String.raw`(?:(?:(?:jusqu.)?à )?(?:ce jour|nos jours|aujourd.hui|maintenant|pr[ée]sent)|actuel(?:lement)?|(?:toujours )?en (?:cours|poste)|now|today|current(?:ly)?)(?!\p{L})`;
const since = String.raw`(?<!\p{L})(?:depuis|since)(?: le| l.année)? `;
const from = String.raw`(?:(?<!\p{L})(?:de|du|from) )?`;
const until = " ?(?:[-–—→]|à|au|to) ?";
/** "janvier - juin 2018" */
const monthBefore = String.raw`(?:(?<!\p{L})(?<month>${monthWord})\.?${until})?`;
const end = `(?:${until}(?:(?<end>${day})|(?<today>${today})))?`;
const length = String.raw`(?<length> ?\([^()]{1,40}\))?`;
const period = new RegExp(`(?<since>${since})?${from}${monthBefore}(?<start>${day})${end}${length}`, "iu");

/** "3 mars 2026", "03/2026" or "2026". A part that is missing is empty. */
export const readDay = (text = "") => {
  const [year = "", month = "", dayOfMonth = ""] = text.split(/[/. ]+/).reverse();
  const named = months.findIndex((name) => lettersOf(name).startsWith(lettersOf(month)));
  const number = lettersOf(month) ? String((named % 12) + 1) : month;
  return { year, month: twoDigits(number), day: twoDigits(dayOfMonth) };
};

/** The form of date fields, or null for what can't be read. */
export const toIsoDay = (text: string) => {
  const { year, month, day } = readDay(text.trim().replace(/^1er /, "1 "));
  const iso = `${year}-${month}-${day}`;
  return /^\d{4}-(0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01])$/.test(iso) ? iso : null;
};

const isSentence = (line: string) => /[.;]$/.test(line) || /^\p{Ll}/u.test(line) || bullet.test(line);

/** A year in a sentence starts no item. */
export const findPeriod = (line: string) => {
  const text = line.replace(bullet, "");
  const found = period.exec(text);
  const rest = found && text.replace(found[0], "");
  const standsApart = rest !== null && /^\s*([|:,–—-]|$)|([|,–—-]|\(\))\s*$|\|\s*\|/.test(rest);
  return found && (found.groups?.end || found.groups?.today || standsApart) ? found : null;
};

const readPeriod = (groups: Record<string, string | undefined> = {}) => {
  const [first, last] = [readDay(groups.start), readDay(groups.end)];
  return groups.month
    ? { start: readDay(`${groups.month} ${first.year}`), end: first }
    : { start: first, end: last, isCurrent: Boolean(groups.today || (groups.since && !groups.end)) };
};

/** "Sava Export, Sambava", but not "Institut de la communication, des affaires" */
const splitPlace = (text: string) => text.split(/, (?!\p{Ll})/u);

const readItem = (item: Phrase[], periodIndex: number): CvDatedItem => {
  const lines = textsOf(item);
  const found = findPeriod(lines[periodIndex] ?? "");
  const { start, end, isCurrent = false } = readPeriod(found?.groups);
  const partsOf = (count: number) => {
    const parts = lines
      .slice(0, count)
      .flatMap((line) =>
        line
          .replace(bullet, "")
          .replace(found?.[0] ?? "", "|")
          .split(/\||(?:^| )[:–—-](?: |$)/),
      )
      .map((part) => part.replace(/^[\s,)]+|[\s,(]+$/g, ""))
      .filter(Boolean);
    // "Comptable, Sava Export, Sambava"
    return parts.length === 1 ? parts.flatMap(splitPlace) : parts;
  };

  const next = lines[periodIndex + 1];
  const namesPlaceBelow = partsOf(periodIndex + 1).length < 2 && next !== undefined && !isSentence(next);
  const placeEnd = periodIndex + (namesPlaceBelow ? 2 : 1);
  // "Institut des cadres," above "Antananarivo"
  const headLength = lines[placeEnd - 1]?.endsWith(",") ? placeEnd + 1 : placeEnd;
  const [titre = "", ...place] = partsOf(headLength);
  const [lieu = "", ...town] = place.flatMap(splitPlace);
  return {
    titre,
    lieu,
    ville: town.join(", "),
    debutJour: start.day,
    debutMois: start.month,
    debutAnnee: start.year,
    finJour: end.day,
    finMois: end.month,
    finAnnee: end.year,
    finAujourdHui: isCurrent,
    description: toHtml([found?.groups?.length?.trim() ?? "", ...toParagraphs(item.slice(headLength))].filter(Boolean)),
  };
};

const isOnlyPeriod = (text: string) => !/\p{L}{3}/u.test(text.replace(findPeriod(text)?.[0] ?? "", ""));

const followsTitle = (text: string) => /\p{L}{3}/u.test(text.slice(0, findPeriod(text)?.index));

/** Where the second of two columns begins: nothing stands across, and both begin alike, with texts and dates. */
const findSecondColumn = (phrases: Phrase[]) => {
  const texts = phrases.filter(({ text }) => !isOnlyPeriod(text));
  const dated = phrases.filter(({ text }) => findPeriod(text));
  let edge = 0;
  const starts: number[] = [];
  for (const { left, right } of phrases.toSorted((a, b) => a.left - b.left)) {
    if (left > edge) starts.push(left);
    edge = Math.max(edge, right);
  }
  return starts.find((start) => {
    const [first, second] = [true, false].map((isFirst) => phrases.find(({ left }) => left < start === isFirst));
    const beginAlike = first && second && isOnlyPeriod(first.text) === isOnlyPeriod(second.text);
    return (
      beginAlike &&
      [texts, dated].every((all) => all.some(({ left }) => left < start) && all.some(({ left }) => left >= start))
    );
  });
};

/** Joins the lines of each title, employer or school that found no room on one, as far as the fonts tell. */
export const joinHeads = (phrases: Phrase[]) =>
  joinWrapped(phrases, (upper, lower, first) => {
    const dates = findPeriod(upper.text);
    if (!first.font || (dates && upper.text.endsWith(dates[0]))) return false;
    const next = phrases[phrases.indexOf(first) + 1];
    const edge = next && isOnSameLine(first, next) ? next.left - first.size * 1.5 : first.edge;
    return (first.isHead || /^\p{Ll}/u.test(lower.text)) && isFull(upper, lower, edge);
  });

/** The items of a section, row by row where they stand side by side. */
export const readDatedItems = (read: Phrase[]) => {
  const phrases = joinHeads(read);
  const start = findSecondColumn(phrases);
  if (start === undefined) return readColumn(phrases);
  const columns = [true, false].map((isFirst) => readColumn(phrases.filter(({ left }) => left < start === isFirst)));
  const rows = Math.max(...columns.map(({ length }) => length));
  return Array.from({ length: rows }, (_, row) => columns.flatMap((items) => items.slice(row, row + 1))).flat();
};

/** Where the dates stand in a margin, with the town below them, the town moves behind the employer. */
const moveTowns = (phrases: Phrase[]) => {
  const margin = phrases.flatMap((dates, index) => {
    const [title, ...more] = phrases.slice(index + 1, index + 4).filter((next) => isOnSameLine(dates, next));
    if (!title || !findPeriod(dates.text) || !isOnlyPeriod(dates.text)) return [];
    return { dates, edge: title.left, namesEmployer: more.length > 0 || title.text.includes(" | ") };
  });
  return phrases
    .map((phrase) => {
      const above = margin.find(({ dates, edge }) => phrase.right < edge && isJustBelow(dates, phrase));
      return above ? { ...phrase, y: above.namesEmployer ? above.dates.y : phrase.y, left: Number.MAX_VALUE } : phrase;
    })
    .sort(inReadingOrder);
};

/** Each item has its dates as many lines below its title as the first has. Without any date, the section is one item. */
const readColumn = (phrases: Phrase[]) => {
  const read = toLines(moveTowns(phrases), " | ");
  const lines = textsOf(read);
  const dated = lines.flatMap((line, index) => (findPeriod(line) ? [index] : []));
  const [first = 0, second = first + 3] = dated;
  const offset = Math.min(first, second - first - 1, 2);
  /** In a narrow column, only the dates that find no room beside their title stand below it. */
  const offsetOf = (index: number) => {
    const [line = "", firstLine = ""] = [lines[index], lines[first]];
    if (isOnlyPeriod(line) && followsTitle(firstLine)) return 1;
    return isOnlyPeriod(firstLine) && followsTitle(line) ? 0 : offset;
  };
  const items = dated.map((index, position) => {
    const start = Math.max(index - offsetOf(index), (dated[position - 1] ?? -1) + 1);
    return { start, periodIndex: index - start };
  });
  if (lines.length > 0 && items[0]?.start !== 0) items.unshift({ start: 0, periodIndex: offset });
  return items.map(({ start, periodIndex }, index) =>
    readItem(read.slice(start, items[index + 1]?.start), periodIndex),
  );
};
