import { withoutAccents } from "@/core/values/withoutAccents";
import { sectionPlainText } from "@/documents/records/sectionContent";
import { scoreStopWords } from "./vocabularies";

const stopWords = new Set(scoreStopWords);

export const scorePlainText = (html: string) => sectionPlainText(html.replace(/<(style|script)\b.*?<\/\1>/gis, " "));

export const countWords = (html: string) => scorePlainText(html).split(" ").filter(Boolean).length;

/** Lower case, no accents, and of the punctuation only what belongs to a word such as "node.js". */
export const normalizeScoreText = (html: string) =>
  withoutAccents(scorePlainText(html))
    .toLowerCase()
    .replaceAll("c++", "cplusplus")
    .replaceAll("c#", "csharp")
    .replace(/[^a-z0-9+#.-]+/g, " ")
    .trim();

/** The words that carry meaning, in order, repeats included. */
export const scoreTokens = (html: string) =>
  normalizeScoreText(html)
    .split(" ")
    .map((word) => word.replace(/^[^a-z0-9]+|[^a-z0-9]+$/g, ""))
    .filter((token) => token.length >= 3 && !stopWords.has(token));

export const splitSentences = (html: string) =>
  scorePlainText(html)
    .split(/[.!?;]+/)
    .map((sentence) => sentence.trim())
    .filter((sentence) => sentence.length > 8);

/** A number that stands as a word, alone or with its unit: "15%", "10k" and "3 ans", but not "3ans". */
export const hasFigure = (text: string) => /\b\d+(k|m|eur|ariary|ar|x)?\b/i.test(text);

const measuredThings =
  /\b(clients?|utilisateurs?|projets?|equipes?|budget|delais?|chiffre d affaires|ca|ventes?|revenus?|couts?)\b/;

export const hasMeasurableResult = (sentence: string) => {
  const text = normalizeScoreText(sentence);
  return hasFigure(text) || measuredThings.test(text);
};
