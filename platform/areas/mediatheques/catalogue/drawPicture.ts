import { Html, html } from "@platform/core/http/html";
import { drawPortrait } from "./drawPortrait";
import { type Canvas, drawScene } from "./drawScene";
import type { StoredPicture } from "./pictures";

// The film database's pictures are simulated: each one is drawn from what it shows, always the same way.

/** Sky, middle ground, foreground, light, accent; from the brightest to the darkest. */
const palettes = [
  ["#f3e8d2", "#d3505d", "#1e2a44", "#ffffff", "#eaae49"],
  ["#dbe7d3", "#7fa88a", "#1f4037", "#fffbea", "#e2714a"],
  ["#f5cfca", "#dd7d84", "#37386b", "#fff6f0", "#f2a541"],
  ["#c9d8ee", "#6f8fc4", "#1c2b54", "#ffffff", "#f3b23e"],
  ["#f2c230", "#e08e1b", "#1d1b1a", "#fff7df", "#d8412f"],
  ["#8fd0cb", "#2f8f8b", "#123c4a", "#f9fbef", "#f4796b"],
  ["#f6b26b", "#e4645c", "#3d1f4e", "#fff0d6", "#fbe3a1"],
  ["#eec15c", "#cf5c3c", "#46191f", "#fff3d9", "#27605b"],
  ["#243b2f", "#4f7a52", "#0f1d17", "#f0ecd2", "#e9b949"],
  ["#17384f", "#2b6777", "#0a1c2b", "#f4e7c5", "#ef6f4d"],
  ["#241a52", "#56348f", "#100a2a", "#f4eaff", "#2ad0c0"],
  ["#2a1416", "#7c1f2b", "#0d0607", "#f3e3d6", "#e0442f"],
] as const;

const brightGenres = /Animation|Comédie|Familial/;
const darkGenres = /Horreur|Mystère|Science-Fiction|Thriller/;

const choosePalette = (genres: string, random: number) => {
  const [least, most] = brightGenres.test(genres) ? [0, 8] : darkGenres.test(genres) ? [7, 12] : [2, 11];
  return palettes[Math.floor(least + random * (most - least))] ?? palettes[0];
};

const sizes = { poster: [400, 600], scene: [960, 540], portrait: [400, 600] } as const;

/** An SVG. The same picture is the same text each time. */
export const drawPicture = (picture: StoredPicture) => {
  const { pictureId, kind, title, genres } = picture;
  const random = createRandom(pictureId);
  const [sky, middle, front, light, accent] = choosePalette(genres.join(), random());
  const [width, height] = sizes[kind];
  const canvas = { width, height, sky, middle, front, light, accent, random, letter: title.charAt(0) };
  const art = kind === "portrait" ? drawPortrait(canvas) : drawScene(canvas, title, genres);
  return html`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${new Html(art)}${
    kind === "poster" && drawTitle(canvas, picture)
  }</svg>`.markup;
};

/** Numbers from 0 to 1 that only depend on the seed. */
const createRandom = (seed: number) => {
  let state = Math.imul(seed, 0x9e3779b1);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
};

const largestLetters = 54;
/** Down to this size, no line holds a single short word. */
const fairLetters = 30;
const smallestLetters = 21;
/** The width of a bold letter in the widest of the fonts, as a part of its height. */
const letterWidth = 0.66;
const tallestTitle = 150;

const serifGenres = /Documentaire|Drame|Histoire|Romance/;

/** The title stands at the bottom, on the foreground, as large as its words allow. */
const drawTitle = ({ width, height, front, light }: Canvas, { title, caption, genres }: StoredPicture) => {
  const room = width - 52;
  const widthOf = (text: string, size: number) => text.length * size * letterWidth;
  const isTooLarge = (lines: string[], size: number) =>
    lines.length * size > tallestTitle ||
    lines.some((line) => widthOf(line, size) > room) ||
    (size > fairLetters && lines.slice(0, -1).some((line) => line.length < 4));
  let size = largestLetters;
  let lines = wrap(title, (text) => widthOf(text, size) <= room);
  while (size > smallestLetters && isTooLarge(lines, size)) {
    size -= 3;
    lines = wrap(title, (text) => widthOf(text, size) <= room);
  }

  const baseline = height - 62 - (lines.length - 1) * size * 1.06;
  const font = serifGenres.test(genres.join()) ? "Georgia, 'Noto Serif', serif" : "Inter, Roboto, Arial, sans-serif";
  return html`<rect y="${baseline - size - 22}" width="${width}" height="${height}" fill="${front}"/>
    <g fill="${light}" font-family="${font}">
      <g font-size="${size}" font-weight="800">${lines.map(
        (line, index) => html`<text x="26" y="${baseline + index * size * 1.06}">${line}</text>`,
      )}</g>
      <text x="26" y="${height - 26}" font-size="22" opacity=".8">${caption}</text>
    </g>`;
};

const wrap = (text: string, fits: (line: string) => boolean) => {
  const lines: string[] = [];
  for (const word of text.split(" ")) {
    const longer = `${lines.at(-1)} ${word}`;
    if (lines.length > 0 && fits(longer)) lines.splice(-1, 1, longer);
    else lines.push(word);
  }
  return lines;
};
