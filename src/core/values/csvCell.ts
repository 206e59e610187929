const isBlankOrControl = (character: string) => character <= "\u001f" || /\s/.test(character);

/** A spreadsheet would run such a text as a formula. */
const looksLikeFormula = (text: string) => /[=+@-]/.test([...text].find((char) => !isBlankOrControl(char)) ?? "");

type CsvValue = string | number | null | undefined;

/** An apostrophe keeps a spreadsheet from running a text as a formula. */
export const csvCell = (value: CsvValue) => {
  const text = String(value ?? "");
  return `"${looksLikeFormula(text) ? "'" : ""}${text.replaceAll('"', '""')}"`;
};

/** Semicolons, since a French spreadsheet would show commas in a single column. */
export const toCsv = (rows: readonly (readonly CsvValue[])[]) =>
  rows.map((cells) => cells.map(csvCell).join(";")).join("\r\n");

/** The text of a cell as it was before `csvCell` put an apostrophe in front of it. */
export const withoutGuard = (text: string) =>
  text.startsWith("'") && looksLikeFormula(text.slice(1)) ? text.slice(1) : text;
