/** The cell of a text that somebody else chose: only a word too long for any column is broken. */
export const breakable = (text: string) => (
  <div className={`min-w-28 ${/\S{20}/.test(text) ? "wrap-anywhere" : ""}`}>{text}</div>
);
