import { CardAccueilGrid } from "../cards/CardAccueilGrid";
import { SkeletonBar } from "./ListSkeleton";

/** Placeholder for a `CardAccueilGrid` that is loading. */
export const CardsSkeleton = ({ cards = 3 }: { cards?: number }) => (
  <div aria-hidden>
    <CardAccueilGrid>
      {Array.from({ length: cards }, (_card, index) => (
        <div key={index} className="card flex h-48 flex-col gap-3 compact:h-26 compact:p-3">
          <SkeletonBar className="w-1/4" />
          <SkeletonBar className="w-3/5" />
          <SkeletonBar className="mt-auto w-4/5" />
        </div>
      ))}
    </CardAccueilGrid>
  </div>
);
