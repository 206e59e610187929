import type { DocumentStyle } from "../atoms/documentDefinition";

type Channels = readonly [red: number, green: number, blue: number];

/** Text of this luminance has a contrast of 4.5 on the darkest paper on which a model prints coloured text. */
const maxTextLuminance = 0.14;
/** Up to this luminance of a background, white text has a contrast of 4.5; above it, near-black text has. */
const maxDarkLuminance = 0.183;
/** That of the empty marks of a language level on a dark column. */
const emptyMarkLuminance = 0.1;
const white = "#ffffff";
const nearBlack = "#050505";

const toLinear = (value: number) => (value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4);
const fromLinear = (value: number) => (value <= 0.0031308 ? value * 12.92 : 1.055 * value ** (1 / 2.4) - 0.055);

/** Linear channels from 0 to 1; null for a colour that isn't written as "#rrggbb". */
const parseHex = (color: string): Channels | null => {
  if (!/^#[\da-f]{6}$/i.test(color)) return null;
  const channel = (start: number) => toLinear(Number.parseInt(color.slice(start, start + 2), 16) / 255);
  return [channel(1), channel(3), channel(5)];
};

const toHex = (channels: Channels) =>
  `#${channels
    .map((value) =>
      Math.floor(fromLinear(value) * 255)
        .toString(16)
        .padStart(2, "0"),
    )
    .join("")}`;

const luminanceOf = ([red, green, blue]: Channels) => 0.2126 * red + 0.7152 * green + 0.0722 * blue;

/** Whether the marks of a language level in this colour would read as the empty ones on a dark column. */
export const isDarkerThanEmptyMarks = (color: string) => {
  const channels = parseHex(color);
  return channels !== null && luminanceOf(channels) < emptyMarkLuminance;
};

/**
 * A document's colour for its style sheets: as it is for surfaces and rules, `-texte` for text in that colour on paper,
 * `-contraste` for text that stands on it. People choose pale colours too, and must still be able to read.
 */
export const colorVariables = (color: string): DocumentStyle => {
  const channels = parseHex(color.trim());
  if (!channels) return { "--cv-couleur": color, "--cv-couleur-texte": color, "--cv-couleur-contraste": white };
  const luminance = luminanceOf(channels);
  const [red, green, blue] = channels;
  const darkening = maxTextLuminance / luminance;
  return {
    "--cv-couleur": color,
    "--cv-couleur-texte": darkening < 1 ? toHex([red * darkening, green * darkening, blue * darkening]) : color,
    "--cv-couleur-contraste": luminance > maxDarkLuminance ? nearBlack : white,
  };
};
