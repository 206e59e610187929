import { invalidRequest } from "@platform/core/refusal";
import type { DocumentText } from "@platform/reading/readDocument";
import type { TextRun } from "@platform/reading/readPdfPages";
import { groupBy } from "@/core/values/groupBy";
import { escapeHtml } from "@/documents/model/escapeHtml";

/**
 * Words that stand together on a line. `y` runs on from page to page; `end` is the last run, where several were joined;
 * `column` is the name above a table's cell, `edge` where the page's column ends. Where the fonts are known,
 * `lineHeight` is that of a paragraph in this type, and `isHead` says that the running text has another one.
 */
export type Phrase = TextRun & {
  end?: TextRun;
  column?: string;
  edge?: number;
  lineHeight?: number;
  isHead?: boolean;
};

const pageHeight = 10_000;
/** Far more than any CV or letter holds: they bound the time that the rules take. */
const mostPhrases = 10_000;
const mostCharacters = 300_000;
/** A longer run is cut into pieces, since the rules' expressions take quadratic time on one endless word. */
const longestPhrase = 1000;

/** Recognised text has no positions: its lines are stacked, in one size and font. */
const stackedRuns = (text: string): TextRun[] =>
  text
    .split("\n")
    .flatMap((line, index) => (line ? [{ text: line, left: 0, right: 1, y: index * 12, size: 10, font: "" }] : []));

const piecesOf = (run: TextRun): TextRun[] =>
  run.text.length <= longestPhrase
    ? [run]
    : (run.text.match(new RegExp(`.{1,${longestPhrase}}`, "gsu")) ?? []).map((text, index) => ({
        ...run,
        text,
        y: run.y + (index * run.size) / 4,
      }));

/** A title with wide letter spacing is recognised as "P R O F I L". */
const closeUp = (text: string) =>
  /^(\S{1,3} )*\p{L} \p{L} \p{L}( \S{1,3})*$/u.test(text) && !/\d/.test(text) ? text.replaceAll(" ", "") : text;

/** Also the private characters of symbol fonts, and what recognition takes some bullets for. */
const bulletMark = String.raw`[•▪●◦▸►➢✓]|\p{Co}|«(?!.*»)|[eo°](?= \p{Lu})`;
const loneBullet = new RegExp(`^(?:${bulletMark}|[»*+>–-])$`, "u");
export const bullet = new RegExp(`^(?:${bulletMark}|[»*+>–-])\\s+`, "u");
/** Between two items of a line, or at its end. A dash may stand inside an item, and “»” may end a quotation. */
export const innerBullet = new RegExp(`\\s(?:${bulletMark}|\\*|(?<!«[^»]*)»)(?:\\s|$)`, "u");

export const isOnSameLine = (first: Phrase, second: Phrase) => Math.abs(first.y - second.y) < first.size / 5;

/** Recognised text has no fonts. */
const isSetAlike = (one: TextRun, other: TextRun) =>
  one.font !== "" && one.font === other.font && Math.abs(one.size - other.size) < 0.1;

export const isInColumn = (upper: Phrase, lower: Phrase) => lower.left < upper.right && upper.left < lower.right;

export const endOf = (phrase: Phrase): TextRun => phrase.end ?? phrase;

export const isJustBelow = (upper: Phrase, lower: Phrase) => {
  const distance = lower.y - endOf(upper).y;
  return distance > upper.size / 2 && distance < upper.size * 1.7 && isInColumn(upper, lower);
};

/** The first part of an address such as "nirina.rakotomalala@exemple.mg", cut in mid-word; not "www.exemple.mg". */
const isCutName = (text: string) => text.length >= 15 && /^[a-z\d]+([._][a-z\d]+)*[._][a-z\d]{4,}$/.test(text);

/** A long e-mail address breaks behind its "@" or a hyphen, or where the line ends. */
const isCutEmail = ({ text: upper }: Phrase, { text: lower }: Phrase) =>
  (/\S@(\S*-)?$/.test(upper) && /^\S+$/.test(lower)) ||
  ((/^[\w.+-]+-$/.test(upper) || isCutName(upper)) && /^\S+@\S*$/.test(lower));

/** Its sense goes on below: narrow columns break "2019 – aujourd’hui" and "Institut des cadres" in two. */
export const isUnfinished = ({ text }: Phrase) =>
  /\s[|–—→-]$|\d à( ce)?$|[\p{L},] (de|du|des|en|et|à|la|le|les|pour)$|[–—-] langue$/iu.test(text);

/** Whether a sentence goes on from a full line to the next one, whose first word found no room before the edge. */
export const isFull = (line: Phrase, next: Phrase, edge = line.edge) => {
  if (/[.!?:;]$/.test(line.text)) return false;
  if (!edge || !line.font) return line.text.length > 60;
  const [word = ""] = next.text.split(" ");
  const wordWidth = ((next.right - next.left) * word.length) / next.text.length;
  const end = endOf(line);
  const isBelow = isSetAlike(end, next) && next.y - end.y < (line.lineHeight ?? 0) * 1.1;
  return isBelow && end.right + end.size / 2 + wordWidth > edge;
};

/** From top to bottom and from left to right. */
export const inReadingOrder = (a: Phrase, b: Phrase) => (isOnSameLine(a, b) ? a.left - b.left : a.y - b.y);

/** The document's phrases, in reading order. */
export const toPhrases = ({ pages, runs }: DocumentText) => {
  const phrases: Phrase[] = [];
  for (const [page, text] of pages.entries())
    for (const run of (runs[page] ?? stackedRuns(text)).flatMap(piecesOf)) {
      const next = { ...run, y: page * pageHeight + run.y, text: closeUp(run.text.replaceAll("ʼ", "’")) };
      const last = phrases.at(-1);
      const gap = last && isOnSameLine(last, next) ? (next.left - last.right) / last.size : Number.NaN;
      const isItem = last && gap > 0 && gap < 4 && loneBullet.test(last.text);
      // Two sizes are often two things: a language and its level, or a title and its dates.
      const widestSpace = last && Math.abs(last.size - next.size) > 0.5 ? 0.5 : 1;
      if (last && (Math.abs(gap) < widestSpace || isItem) && last.text.length < longestPhrase)
        Object.assign(last, { right: next.right, text: last.text + (gap > 0.12 ? " " : "") + next.text, end: next });
      else phrases.push(next);
    }
  if (phrases.length > mostPhrases || phrases.map(({ text }) => text).join("").length > mostCharacters)
    throw invalidRequest("Ce document est trop long pour être repris.");
  phrases.sort(inReadingOrder);
  measureTypes(phrases);
  return joinWrapped(phrases, isCutEmail, "");
};

const findBelow = (phrases: Phrase[], index: number) => {
  const [upper, ...rest] = phrases.slice(index, index + 40);
  return upper && rest.find((phrase) => isJustBelow(upper, phrase));
};

/** Notes how far apart the lines of each font and size stand. The running text is the one with most small letters. */
const measureTypes = (phrases: Phrase[]) => {
  const types = [...groupBy(phrases, ({ font, size }) => `${font} ${size.toFixed(1)}`).values()];
  const measured = types.map((alike) => ({
    alike,
    letters: textsOf(alike)
      .join("")
      .replace(/\P{Ll}/gu, "").length,
    lineHeight: Math.min(...alike.map((phrase, index) => (findBelow(alike, index)?.y ?? Infinity) - phrase.y)),
  }));
  const most = Math.max(...measured.map(({ letters }) => letters));
  for (const { alike, letters, lineHeight } of measured)
    for (const phrase of alike) if (phrase.font) Object.assign(phrase, { lineHeight, isHead: letters < most });
};

/** "Jean-" above "Baptiste" is one word. */
const spaceAfter = (line: string, separator = " ") => (/\p{L}-$/u.test(line) ? "" : separator);

/** Joins each phrase with those just below it, as long as they pass the test. */
export const joinWrapped = (
  phrases: Phrase[],
  isWrapped: (upper: Phrase, lower: Phrase, first: Phrase) => boolean,
  separator = " ",
) => {
  const joined = new Set<Phrase>();
  return phrases.flatMap((first, index) => {
    if (joined.has(first)) return [];
    let upper = first;
    let lower = findBelow(phrases, index);
    while (lower && upper.text.length < longestPhrase && isWrapped(upper, lower, first)) {
      joined.add(lower);
      upper = { ...lower, text: upper.text + spaceAfter(upper.text, separator) + lower.text, end: endOf(lower) };
      lower = findBelow(phrases, phrases.indexOf(lower, index));
    }
    return [{ ...first, text: upper.text, end: endOf(upper) }];
  });
};

/** The lines, each with the texts of its phrases joined by the separator. */
export const toLines = (phrases: Phrase[], separator = " ") => {
  const lines: Phrase[] = [];
  for (const [index, phrase] of phrases.entries()) {
    const [before, line] = [phrases[index - 1], lines.at(-1)];
    if (before && line && isOnSameLine(before, phrase))
      Object.assign(line, { text: line.text + separator + phrase.text, end: endOf(phrase) });
    else lines.push({ ...phrase });
  }
  return lines;
};

export const textsOf = (phrases: Phrase[]) => phrases.map(({ text }) => text);

/** A line goes on with the paragraph when it starts in lower case or stands below a full one. */
export const toParagraphs = (lines: Phrase[]) => {
  const paragraphs: string[] = [];
  for (const [index, line] of lines.entries()) {
    const { text } = line;
    const before = lines[index - 1];
    const goesOn = before && (/^\p{Ll}/u.test(text) || (!bullet.test(text) && isFull(before, line)));
    paragraphs.push(goesOn ? paragraphs.pop() + spaceAfter(before.text) + text : text.replace(bullet, ""));
  }
  return paragraphs;
};

export const toHtml = (paragraphs: string[]) => paragraphs.map((text) => `<p>${escapeHtml(text)}</p>`).join("");

/** Only the letters, in lower case and without accents: to compare titles. */
export const lettersOf = (text: string) =>
  text
    .normalize("NFD")
    .toLowerCase()
    .replace(/[^a-z]/g, "");
