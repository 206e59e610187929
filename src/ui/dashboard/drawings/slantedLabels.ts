const longest = 14;

/** The categories under a chart: turned and shortened, so that long French words stand side by side. */
export const slantedLabels = {
  angle: -25,
  textAnchor: "end",
  height: 48,
  interval: "equidistantPreserveEnd",
  tickFormatter: (label: string) => (label.length > longest ? `${label.slice(0, longest - 1).trimEnd()}…` : label),
} as const;
