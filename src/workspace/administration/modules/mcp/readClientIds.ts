/** The identifiers that somebody typed one a line, each of them once. */
export const readClientIds = (text: string) => [
  ...new Set(
    text
      .split(/\r?\n/)
      .map((line) => line.trim())
      .filter(Boolean),
  ),
];
