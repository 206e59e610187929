import type { ReactNode } from "react";
import { SkeletonBar } from "@/ui/feedback/ListSkeleton";

type WorkGridProps = {
  /** For rows with a small picture. */
  inline?: boolean;
  /** Cards of works. */
  children: ReactNode;
};

/** Two posters side by side on a phone, and as many as fit elsewhere. */
export const WorkGrid = ({ inline = false, children }: WorkGridProps) => (
  <div
    className={`grid gap-3 ${inline ? "grid-cols-[repeat(auto-fill,minmax(min(320px,100%),1fr))]" : "grid-cols-[repeat(auto-fill,minmax(min(160px,calc(50%-6px)),1fr))]"}`}
  >
    {children}
  </div>
);

export const WorkGridSkeleton = ({ inline }: Pick<WorkGridProps, "inline">) => (
  <WorkGrid inline={inline}>
    <WorksSkeleton inline={inline} />
  </WorkGrid>
);

/** One line of cards, which scrolls sideways. */
export const WorkRow = ({ children }: { children: ReactNode }) => (
  <div className="flex snap-x gap-3 overflow-x-auto pb-2 [scrollbar-width:thin] *:w-36 *:shrink-0 *:snap-start *:-outline-offset-2 max-sm:-mx-4 max-sm:scroll-px-4 max-sm:px-4 sm:*:w-42">
    {children}
  </div>
);

/** The shape of cards that are loading. */
export const WorksSkeleton = ({ inline = false }: Pick<WorkGridProps, "inline">) =>
  Array.from({ length: 6 }, (_card, index) => (
    <div
      key={index}
      aria-hidden
      className={`overflow-clip rounded-card border border-line bg-surface ${inline ? "flex gap-3 p-2" : ""}`}
    >
      <div className={`aspect-2/3 bg-line/40 ${inline ? "w-16 rounded-control" : ""}`} />
      <div className={`flex flex-1 flex-col gap-3 ${inline ? "py-2" : "h-28 p-3"}`}>
        <SkeletonBar className="w-4/5" />
        <SkeletonBar className="w-1/2" />
      </div>
    </div>
  ));
