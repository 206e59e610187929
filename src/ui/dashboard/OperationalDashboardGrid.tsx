import type { ReactNode } from "react";

/** The chart panels of a dashboard, two side by side where there is room. */
export const OperationalDashboardGrid = ({ children }: { children: ReactNode }) => (
  <div className="@container">
    <div className="operational-dashboard-grid grid gap-4 min-[721px]:@min-[640px]:grid-cols-2">{children}</div>
  </div>
);
