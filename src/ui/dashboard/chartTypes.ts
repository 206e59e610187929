export type ChartPoint = { label: string; value: number };

/** One value for each category of the chart. */
export type ChartSeries = { name: string; data: number[]; color: string };

/** Formats a value: an amount, a count, a duration. */
export type ChartFormatter = (value: number) => string;
