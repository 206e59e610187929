import type { DocumentStyle } from "../../atoms/documentDefinition";

/** The width of a bold letter, in em, on the generous side: in mixed case, then in capitals. */
const letterWidths = { mixed: 0.6, capitals: 0.74 };

/**
 * Shrinks a name until its longest word fits on one line, down to 7.5 pt. `size` is its usual size and `width`
 * the room it has, as CSS lengths (`cqw` is a hundredth of the column).
 */
export const nameStyle = (name: string, size: string, width: string): DocumentStyle => {
  const wordWidths = name
    .split(/\s|(?<=-)/)
    .map((word) => word.length * (word === word.toUpperCase() ? letterWidths.capitals : letterWidths.mixed));
  return { fontSize: `clamp(7.5pt, (${width}) / ${Math.max(1, ...wordWidths).toFixed(2)}, ${size})` };
};
