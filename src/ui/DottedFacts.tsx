/** Short facts in a row, with a dot between two of them; none where a line breaks. */
export const DottedFacts = ({ facts }: { facts: readonly string[] }) => (
  // The dot stands in the gap before each fact: that of a line's first one is cut off.
  <span className="flex flex-wrap gap-x-3 overflow-clip">
    {facts.map((fact) => (
      <span
        key={fact}
        className="relative whitespace-nowrap before:absolute before:right-full before:w-3 before:text-center before:content-['·']"
      >
        {fact}
      </span>
    ))}
  </span>
);
