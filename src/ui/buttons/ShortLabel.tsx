/** A button’s text, of which only the first word shows in a header on a phone: it leaves the line to the title. */
export const ShortLabel = ({ children }: { children: string }) => {
  const [firstWord, ...rest] = children.split(" ");
  return (
    <span>
      {firstWord}
      <span className="max-sm:in-[header]:sr-only"> {rest.join(" ")}</span>
    </span>
  );
};
