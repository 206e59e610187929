import { SkeletonBar } from "@/ui/feedback/ListSkeleton";

/** The shape of a work's first lines. */
export const WorkSkeleton = () => (
  <div role="status" aria-busy aria-label="Chargement de la fiche" className="card flex gap-4 pt-16 @2xl:gap-6">
    <div className="aspect-2/3 w-28 shrink-0 animate-pulse rounded-control bg-line @2xl:w-56" />
    <div className="flex flex-1 flex-col gap-3 self-end @2xl:mt-24 @2xl:self-start">
      <SkeletonBar className="h-6 w-3/5" />
      <SkeletonBar className="w-2/5" />
      <SkeletonBar className="w-4/5" />
    </div>
  </div>
);
