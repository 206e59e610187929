import type { Tone } from "@/core/values/words";
import "./chartColors.css";

/** A surface as large as a bar’s would glare in the full colour of a text. */
const soften = (color: string) => `color-mix(in srgb, var(--${color}), var(--surface) 20%)`;

/** The colours of the badges, in a chart. */
const toneColors: Record<Tone, string> = {
  neutral: "var(--field-line)",
  info: soften("info"),
  good: soften("success"),
  warning: soften("warning"),
  bad: soften("danger"),
  accent: "var(--accent)",
};

/** In turn, for series and shares that are no states. */
const seriesColors = ["var(--accent)", "var(--chart-2)"];

/** What is mixed into a colour each time that it comes back. Two colours last for the 13 models of a CV. */
const shades = [
  ...["var(--surface) 0%", "var(--surface) 55%", "var(--ink) 40%", "var(--surface) 30%"],
  ...["var(--ink) 65%", "var(--surface) 72%", "var(--ink) 20%"],
];

/** `rank` counts the earlier ones of the same tone. */
export const chartColor = (tone?: Tone, rank = 0) => {
  const colors = tone ? [toneColors[tone]] : seriesColors;
  const shade = shades[Math.floor(rank / colors.length) % shades.length];
  return `color-mix(in srgb, ${colors[rank % colors.length]}, ${shade})`;
};

/** For the parts of one chart: two in the same state differ in their shade. */
export const withColors = <Part extends { tone?: Tone }>(parts: readonly Part[]) =>
  parts.map((part, index) => {
    const rank = parts.slice(0, index).filter(({ tone }) => tone === part.tone).length;
    return { ...part, color: chartColor(part.tone, rank) };
  });
