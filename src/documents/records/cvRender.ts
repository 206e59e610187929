/**
 * Describes how a CV looks and fills the gaps in stored settings from a complete set of defaults.
 * A flat preset goes through buildRenderPreset, which adds the date, numbering and language
 * settings that presets do not carry; the result is a full CvRender that can serve as the base of
 * mergeCvRender. That merge works group by group with mergeFilledValues, so a partly filled group
 * keeps the base's other fields, and it passes the three colours through colorOr.
 */
export type BirthDateFormat = "age" | "long" | "short" | `numeric${"Slash" | "Dash" | "Dot"}${4 | 2}`;

export type LanguageGraphicVariant = "bar" | "barSquare" | "dots" | "rings" | "squares";

/** A CV's visual settings. Font sizes are texts such as "12pt" (a bare number means points); gaps are millimetres. */
export type CvRender = {
  couleurCv: string;
  background: string;
  titles: {
    fontFamily: string;
    fontSize: string | number;
    bold: boolean;
    italic: boolean;
    uppercase: boolean;
    underline: boolean;
    numberingStyle: "none" | "numeric" | "alpha" | "roman";
    numberingSeparator: "." | "-" | ")";
  };
  dates: {
    formatKind: "lettre" | "nombre";
    formatLength: "long" | "short";
    numbersSeparator: "/" | "-" | ".";
    numbersYear: "4" | "2";
    birthDateFormat: BirthDateFormat;
  };
  languages: { format: "text" | "graphic"; graphicVariant: LanguageGraphicVariant; color: string };
  spacing: { section: number; paragraph: number; title: number; lineHeight: number };
  typography: { fontFamily: string; fontSize: string | number };
};

type Unfilled<Fields> = { [Key in keyof Fields]?: Fields[Key] | null };

/**
 * Any group, or any field inside one, may be absent or null; mergeCvRender then takes the default.
 */
export type StoredCvRender = {
  [Key in keyof CvRender]?: (CvRender[Key] extends string ? string : Unfilled<CvRender[Key]>) | null;
};

export type RenderPreset = {
  couleurCv: string;
  background?: string;
  titleFontFamily: string;
  titleFontSize: string;
  titleBold: boolean;
  bodyFontFamily: string;
  bodyFontSize: string;
  sectionGap: number;
  paragraphGap: number;
  titleGap: number;
  lineHeight: number;
};

export const buildRenderPreset = (preset: RenderPreset): CvRender => ({
  couleurCv: preset.couleurCv,
  background: preset.background ?? "#ffffff",
  titles: {
    fontFamily: preset.titleFontFamily,
    fontSize: preset.titleFontSize,
    bold: preset.titleBold,
    italic: false,
    uppercase: false,
    underline: false,
    numberingStyle: "none",
    numberingSeparator: ".",
  },
  dates: {
    formatKind: "lettre",
    formatLength: "long",
    numbersSeparator: "/",
    numbersYear: "4",
    birthDateFormat: "age",
  },
  languages: { format: "text", graphicVariant: "bar", color: preset.couleurCv },
  spacing: {
    section: preset.sectionGap,
    paragraph: preset.paragraphGap,
    title: preset.titleGap,
    lineHeight: preset.lineHeight,
  },
  typography: { fontFamily: preset.bodyFontFamily, fontSize: preset.bodyFontSize },
});

export const defaultCvRender = buildRenderPreset({
  couleurCv: "#0D8FCD",
  titleFontFamily: "Inter",
  titleFontSize: "12pt",
  titleBold: false,
  bodyFontFamily: "Inter",
  bodyFontSize: "11pt",
  sectionGap: 6,
  paragraphGap: 6,
  titleGap: 2,
  lineHeight: 1.15,
});

/**
 * Only strings are tested for blankness, so false, 0 and even an empty array count as filled.
 */
const isFilled = (value: unknown) =>
  typeof value === "string" ? value.trim() !== "" : value !== null && value !== undefined;

/** Null, absent and blank values leave the base's; false and 0 replace it. */
export const mergeFilledValues = <Base extends object>(base: Base, override?: object | null): Base => ({
  ...base,
  ...Object.fromEntries(Object.entries(override ?? {}).filter(([, value]) => isFilled(value))),
});

/**
 * Parentheses are accepted only after rgb, rgba, hsl or hsla, and may hold just digits, spaces and
 * the signs . , % and /. So "rgb(1, 2, 3)" and "teal" match, while "hsl(120deg 50% 50%)" falls
 * back to the model's colour because of its letters.
 */
const colorPattern = /^\s*(?:#[\da-f]{3,8}|[a-z]+|(?:rgb|hsl)a?\([\d\s.,%/]+\))\s*$/i;

/** The stored colour, or the model's own in place of anything else: the browser would fetch what a `url(…)` names. */
export const colorOr = (stored: string, own: string) => (colorPattern.test(stored) ? stored : own);

export const mergeCvRender = (render?: StoredCvRender | null, defaults = defaultCvRender): CvRender => {
  // This brings in the two top-level colours and any unknown keys. It also puts a stored group in
  // place of the whole default group, which is why each group is merged again below: without that,
  // { spacing: { section: 0 } } would lose paragraph, title and lineHeight.
  const merged = mergeFilledValues(defaults, render);
  // Merged ahead of the result because its colour is checked after the merge. With none stored it
  // is the defaults' language colour, even when couleurCv is stored.
  const languages = mergeFilledValues(defaults.languages, render?.languages);
  return {
    ...merged,
    couleurCv: colorOr(merged.couleurCv, defaults.couleurCv),
    background: colorOr(merged.background, defaults.background),
    titles: mergeFilledValues(defaults.titles, render?.titles),
    dates: mergeFilledValues(defaults.dates, render?.dates),
    languages: { ...languages, color: colorOr(languages.color, defaults.languages.color) },
    spacing: mergeFilledValues(defaults.spacing, render?.spacing),
    typography: mergeFilledValues(defaults.typography, render?.typography),
  };
};
