import { isFull, isInColumn, lettersOf, type Phrase } from "./phrases";

export const isDocumentTitle = (text: string) => /^(curriculum(vit(ae)?)?|cv|resume)$/.test(lettersOf(text));

const isWords = (text: string, most: number) =>
  /^\p{Lu}[\p{L}’'.& -]+$/u.test(text) && text.split(" ").length <= most && !isDocumentTitle(text);

export const isUpperCase = (word: string) => word === word.toUpperCase();

/** "Lova RABE" */
const hasFamilyInCapitals = ({ text }: Phrase) => {
  const capitals = text.split(" ").filter((word) => word.length > 1 && isUpperCase(word));
  return capitals.length > 0 && capitals.length < text.split(" ").length;
};

/** Tells a name by the e-mail address, which often holds its words. */
export const nameTest = (email: string) => {
  const address = lettersOf(email.split("@")[0] ?? "");
  return (text: string) =>
    text.split(" ").some((word) => lettersOf(word).length > 2 && address.includes(lettersOf(word)));
};

/** Two lines of a name or a job: large names often take a line for each word, others only where they find no room. */
export const headlineJoiner = (phrases: Phrase[]) => {
  const sizes = phrases.map(({ size }) => size);
  const [smallest, largest] = [Math.min(...sizes), Math.max(...sizes)];
  const isLarge = ({ size }: Phrase) => size > largest - 0.5 && smallest < largest * 0.7;
  return (upper: Phrase, lower: Phrase) =>
    [upper, lower].every(({ text }) => isWords(text, 6)) &&
    !hasFamilyInCapitals(upper) &&
    (isFull(upper, lower) || (isLarge(upper) && isLarge(lower)));
};

/**
 * The name is in the e-mail address, has its family name in capitals or is set in the largest type. The job's title
 * stands next to it.
 */
export const readHeadline = (phrases: Phrase[], email: string) => {
  const isInAddress = nameTest(email);
  const rankOf = (phrase: Phrase) => Number(isInAddress(phrase.text)) * 2 + Number(hasFamilyInCapitals(phrase));
  const [name] = phrases
    .filter(({ text }) => isWords(text, 6))
    .sort((a, b) => rankOf(b) - rankOf(a) || b.size - a.size);
  if (!name) return {};
  const index = phrases.indexOf(name);
  const before = phrases[index - 1];
  const after = phrases.slice(index + 1).find((phrase) => isInColumn(name, phrase));
  const titre = [before && before.size > name.size ? before : undefined, after].find(
    (phrase) => phrase && isWords(phrase.text, 10),
  );
  return { name, titre };
};

/** "Jean-Pierre" and "N’Diaye" */
const capitalizeName = (name: string) =>
  name.toLowerCase().replace(/(?<!\p{L})\p{L}/gu, (initial) => initial.toUpperCase());

/** The family name is the one in capitals, or not the one that opens the e-mail address, or else the last. */
export const splitName = (words: string[], email: string) => {
  const capitals = words.filter(isUpperCase);
  if (capitals.length > 0 && capitals.length < words.length)
    return { nom: capitals.join(" "), prenom: words.filter((word) => !isUpperCase(word)).join(" ") };
  const names = words.map((word) => (isUpperCase(word) ? capitalizeName(word) : word));
  const address = lettersOf(email.split("@")[0] ?? "");
  const [initial = "", ...family] = address;
  // "lova.rabe@…", "l.rabe@…" or "jp.rabe@…"
  const given = names.findIndex((word) => {
    const others = names.filter((other) => other !== word && family.join("").includes(lettersOf(other).slice(0, 4)));
    return address.startsWith(lettersOf(word)) || (others.length > 0 && lettersOf(word).startsWith(initial));
  });
  const [nom = ""] = names.splice(given > 0 ? 0 : -1, 1);
  return { nom, prenom: names.join(" ") };
};
