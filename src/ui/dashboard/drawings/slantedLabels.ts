export const shortenedTo = (longest: number) => (label: string) =>
  label.length > longest ? `${label.slice(0, longest - 1).trimEnd()}…` : label;

/** Props for x-axis labels: rotated and truncated, so that long words don't overlap. */
export const slantedLabels = {
  angle: -25,
  textAnchor: "end",
  height: 48,
  interval: "equidistantPreserveEnd",
  tickFormatter: shortenedTo(14),
} as const;
