import { SkeletonBar } from "../feedback/ListSkeleton";
import { OperationalDashboardGrid } from "./OperationalDashboardGrid";

/** Placeholder for a dashboard that is loading: four figures, then two charts. */
export const DashboardSkeleton = () => (
  <div aria-hidden className="@container flex flex-col gap-4">
    <div className="grid @min-[680px]:grid-cols-4 grid-cols-2 gap-2 @min-[680px]:gap-4">
      {["w-1/2", "w-2/3", "w-1/2", "w-2/3"].map((width, index) => (
        <div key={index} className="card flex h-26 flex-col gap-4 max-sm:p-3">
          <SkeletonBar className={width} />
          <SkeletonBar className="w-3/4" />
        </div>
      ))}
    </div>
    <OperationalDashboardGrid>
      {["w-1/3", "w-2/5"].map((width) => (
        <div key={width} className="card h-100">
          <SkeletonBar className={width} />
        </div>
      ))}
    </OperationalDashboardGrid>
  </div>
);
