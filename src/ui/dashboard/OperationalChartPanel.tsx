/*
 * Frames one chart as a titled card, with an optional description, for use in a dashboard's grid.
 */
import type { ReactNode } from "react";

type OperationalChartPanelProps = {
  /** What the chart answers. */
  title: string;
  description?: string;
  /** Takes the whole width of the grid. */
  wide?: boolean;
  children: ReactNode;
};

/**
 * `min-w-0` lets the panel become narrower than its content, which a grid item otherwise refuses,
 * so a wide chart cannot push the column out.
 */
export const OperationalChartPanel = ({ title, description, wide = false, children }: OperationalChartPanelProps) => (
  <article
    className={`operational-chart-panel card flex min-w-0 break-inside-avoid flex-col gap-4 ${
      wide ? "operational-chart-panel--wide col-span-full" : ""
    }`}
  >
    <header>
      <h2 className="font-semibold text-lg">{title}</h2>
      {description && <p className="text-muted text-sm">{description}</p>}
    </header>
    <div className="operational-chart-panel-body">{children}</div>
  </article>
);
