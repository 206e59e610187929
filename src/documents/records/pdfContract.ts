/** What the application and the PDF service agree on. */
export const pdfContractVersion = 1;

export const pageWidthMm = 210;
export const pageHeightMm = 297;

/** The largest snapshot, in UTF-8 bytes. */
export const pdfMaxHtmlBytes = 10 * 1024 * 1024;

export const isSafePdfFileName = (name: string) =>
  name === name.trim() &&
  name.endsWith(".pdf") &&
  ![...name].some((character) => character < " " || '\u007f/\\"'.includes(character));
