import "./chartColors.css";

export const seriesColors = [1, 2, 3, 4, 5, 6].map((rank) => `var(--chart-${rank})`);

export type MetricColor = "neutre" | "gris" | "bleu" | "vert" | "rouge" | "ambre" | "turquoise" | "violet";

/** The strong colour, then the light one. */
export const metricColors = (couleur: MetricColor) => [`var(--metric-${couleur})`, `var(--metric-${couleur}-light)`];
