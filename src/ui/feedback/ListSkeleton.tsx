/** Placeholder for an `FtTable` that is loading: a table where there is room for one, cards where there isn’t. */
export const ListSkeleton = ({ rows = 5 }: { rows?: number }) => (
  <div aria-hidden className="@container/list">
    <div className="flex flex-col overflow-clip rounded-card border-line not-compact:border compact:gap-2">
      <div className="flex h-11 items-center bg-surface px-4 compact:hidden">
        <SkeletonBar className="w-20" />
      </div>
      {Array.from({ length: rows }, (_row, index) => (
        <div
          key={index}
          className="flex h-12 items-center gap-x-12 gap-y-3 border-line border-t bg-surface px-4 compact:h-18 compact:flex-col compact:items-start compact:justify-center compact:rounded-card compact:border compact:px-3"
        >
          <SkeletonBar className="w-2/5" />
          <SkeletonBar className="w-1/5 compact:w-3/4" />
          <SkeletonBar className="w-1/6 compact:hidden" />
        </div>
      ))}
    </div>
  </div>
);

/** Placeholder for one line of text. */
export const SkeletonBar = ({ className }: { className: string }) => (
  <div className={`h-3 animate-pulse rounded-full bg-line ${className}`} />
);
