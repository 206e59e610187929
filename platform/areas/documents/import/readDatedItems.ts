import { frenchMonthNames, twoDigits } from "@/documents/model/cvDates";
import type { CvDatedItem } from "@/documents/records/cv";
import { lettersOf, type Phrase, toHtml, toLines, toParagraphs } from "./phrases";

const englishMonthNames = "january february march april may june july august september october november december";
const months = [...frenchMonthNames, ...englishMonthNames.split(" ")];

/** Whole, or cut to three or four letters. */
const monthWord = months.flatMap((name) => [name, name.slice(0, 4), name.slice(0, 3)]).join("|");
const day = String.raw`(?<!\d)(?:(?:\d\d?[/. ])?(?:(?<!\p{L})(?:${monthWord})\.? |\d\d?[/.]))?(?:19|20)\d\d\b`;
const today = "ce jour|aujourd.hui|présent|present|en cours|now";
const period = new RegExp(`(?<start>${day})(?: ?(?:[-–—]|à|to) ?(?:(?<end>${day})|(?<today>${today})))?`, "iu");

/** "3 mars 2026", "03/2026" or "2026". A part that is missing is empty. */
export const readDay = (text = "") => {
  const [year = "", month = "", dayOfMonth = ""] = text.split(/[/. ]+/).reverse();
  const named = months.findIndex((name) => lettersOf(name).startsWith(lettersOf(month)));
  const number = lettersOf(month) ? String((named % 12) + 1) : month;
  return { year, month: twoDigits(number), day: twoDigits(dayOfMonth) };
};

const isSentence = (line: string) => /[.;]$/.test(line) || /^(\p{Ll}|[•*–-] )/u.test(line);

/** A year in a sentence starts no item. */
const findPeriod = (line: string) => {
  const found = period.exec(line);
  const rest = found && line.replace(found[0], "");
  const standsApart = rest !== null && /^\s*([|:,–—-]|$)|([|,–—-]|\(\))\s*$|\|\s*\|/.test(rest);
  return found && (found.groups?.end || found.groups?.today || standsApart) ? found : null;
};

const readItem = (lines: string[], periodIndex: number): CvDatedItem => {
  const found = findPeriod(lines[periodIndex] ?? "");
  const [start, end] = [readDay(found?.groups?.start), readDay(found?.groups?.end)];
  const partsOf = (count: number) =>
    lines
      .slice(0, count)
      .flatMap((line) => line.replace(found?.[0] ?? "", "|").split(/\||(?:^| )[:–—-](?: |$)/))
      .map((part) => part.replace(/^[\s,)]+|[\s,(]+$/g, ""))
      .filter(Boolean);

  const next = lines[periodIndex + 1];
  const namesPlaceBelow = partsOf(periodIndex + 1).length < 2 && next !== undefined && !isSentence(next);
  const headLength = periodIndex + (namesPlaceBelow ? 2 : 1);
  const [titre = "", ...place] = partsOf(headLength);
  const [lieu = "", ...town] = place.flatMap((part) => part.split(", "));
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
    finAujourdHui: Boolean(found?.groups?.today),
    description: toHtml(toParagraphs(lines.slice(headLength))),
  };
};

/** Each item has its dates as many lines below its title as the first has. Without any date, the section is one item. */
export const readDatedItems = (phrases: Phrase[]) => {
  const lines = toLines(phrases, " | ");
  const dated = lines.flatMap((line, index) => (findPeriod(line) ? [index] : []));
  const offset = Math.min(dated[0] ?? 0, 2);
  const starts = [...new Set([0, ...dated.map((index) => index - offset)])];
  return lines.length === 0
    ? []
    : starts.map((start, index) => readItem(lines.slice(start, starts[index + 1]), offset));
};
