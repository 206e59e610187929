/** What a cell says, and a small line under it for who wants to know more. */
export const TwoLines = ({ first, second }: { first: string; second: string | null }) => (
  <>
    <strong className="font-semibold">{first}</strong>
    <small className="block font-normal text-muted text-sm">{second}</small>
  </>
);
