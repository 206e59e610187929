const isBlankOrControl = (character: string) => character <= "\u001f" || /\s/.test(character);

/** A spreadsheet would run such a text as a formula. */
const looksLikeFormula = (text: string) => /[=+@-]/.test([...text].find((char) => !isBlankOrControl(char)) ?? "");

export const csvCell = (value: string | number | null | undefined) => {
  const text = String(value ?? "");
  return `"${looksLikeFormula(text) ? "'" : ""}${text.replaceAll('"', '""')}"`;
};
