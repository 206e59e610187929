/** The shape of a list that is loading. */
export const ListSkeleton = ({ rows = 4 }: { rows?: number }) => (
  <div aria-hidden className="flex flex-col gap-2">
    {Array.from({ length: rows }, (_row, index) => index).map((index) => (
      <div key={index} className="h-14 animate-pulse rounded-card bg-line/60" />
    ))}
  </div>
);
