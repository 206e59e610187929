/** The cell of a text that somebody else chose: a word of 200 letters is broken, and doesn’t widen the table. */
export const breakable = (text: string) => <div className="wrap-anywhere min-w-28">{text}</div>;
