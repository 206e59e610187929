import type { Tone } from "@/core/values/words";
import "./chartColors.css";

/** A surface as large as a bar’s would glare in the full colour of a text. */
const soften = (color: string, share: number) => `color-mix(in srgb, var(--${color}) ${share}%, var(--surface))`;

/** The colours of the badges, in a chart. */
const toneColors: Record<Tone, string> = {
  neutral: "var(--field-line)",
  info: soften("info", 80),
  good: soften("success", 80),
  warning: soften("warning", 80),
  bad: soften("danger", 80),
  accent: "var(--accent)",
};

/** For series and shares that are no states: each comes back in a paler shade. */
const seriesColors = [100, 45].flatMap((share) => [soften("accent", share), soften("chart-2", share)]);

export const chartColor = (tone?: Tone, index = 0) =>
  tone ? toneColors[tone] : seriesColors[index % seriesColors.length];
