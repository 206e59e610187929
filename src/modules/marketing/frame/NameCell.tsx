/** A row’s name over its second line. */
export const NameCell = ({ name, detail }: { name: string; detail: string | null }) => (
  <>
    <strong className="block font-semibold">{name}</strong>
    {detail && <span className="block font-normal text-muted text-sm">{detail}</span>}
  </>
);
