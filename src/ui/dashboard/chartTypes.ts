import type { Tone } from "@/core/values/words";

/** With a `tone` where it is a state. */
export type ChartPoint = { label: string; value: number; tone?: Tone };

/** One value for each category of the chart, and a `tone` where it counts a state. */
export type ChartSeries = { name: string; data: number[]; tone?: Tone };

/** Formats a value: an amount, a count, a duration. */
export type ChartFormatter = (value: number) => string;
