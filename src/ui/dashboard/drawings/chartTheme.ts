import type { RechartsTheme } from "recharts";

const text = { fontFamily: "var(--font-sans)", fontSize: 12 };

export const chartTheme: RechartsTheme = {
  graphicalItems: [{}],
  typography: { ...text, color: "var(--muted)", fill: "var(--muted)" },
  axis: { stroke: "var(--muted)" },
  grid: { stroke: "var(--line)", strokeDasharray: 4, fill: "none" },
  cursor: { fill: "var(--accent-soft)", stroke: "var(--line)" },
  pageBackground: "var(--surface)",
  tooltip: {
    contentStyle: {
      ...text,
      padding: "8px 12px",
      background: "var(--raised)",
      border: "1px solid var(--line)",
      borderRadius: "var(--radius-control)",
      boxShadow: "var(--float)",
    },
    labelStyle: { color: "var(--ink)", fontWeight: 600 },
    itemStyle: { padding: 0 },
  },
  legend: { labelStyle: { color: "var(--muted)", fontWeight: 600 } },
};

/**
 * The grid shows where the axes are: they need no lines of their own. From the size of their letters the package
 * computes which labels have room, and with them the lines of the grid.
 */
export const bareAxis = {
  axisLine: false,
  tickLine: false,
  fontSize: text.fontSize,
  // The grid reads it here.
  tick: { fontSize: text.fontSize },
};
