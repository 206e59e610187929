/**
 * Keeps at most `longest` UTF-16 units and marks a cut with an ellipsis, which comes on top:
 * "abcd" with 3 gives "abc…".
 */
export const shortenText = (text: string, longest: number) =>
  text.length > longest ? `${text.slice(0, longest)}…` : text;
