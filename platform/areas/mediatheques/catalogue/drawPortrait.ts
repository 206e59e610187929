/*
 * Builds the SVG shapes of a portrait, without the outer svg element, from a canvas's colours and
 * random numbers. Skin, hair, style and the place of the background disc are drawn from the random
 * numbers in that order, so adding or moving a call changes existing portraits.
 */
import type { Canvas } from "./drawScene";

const skins = ["#f0c6a4", "#d9a27c", "#b97a52", "#94592f", "#6d4022", "#e6b48e"];
const hairs = ["#1c1512", "#33211a", "#54331f", "#77706c", "#141a26"];

/** A bust without a face, its head in the middle, where a round crop shows it. */
export const drawPortrait = ({ sky, middle, front, light, accent, random }: Canvas) => {
  const pick = <Item>(items: readonly Item[]) => items[Math.floor(random() * items.length)];
  const [skin, hair] = [pick(skins), pick(hairs)];
  const shape = (d: string, fill = hair) => `<path d="${d}" fill="${fill}"/>`;
  // A style has two layers: "behind" is painted before the body and the head, "before" goes over
  // the face. The cap uses the accent and front colours, so the chosen hair colour doesn't show
  // with it.
  const long = {
    behind: shape("M108 290c0-170 184-170 184 0v150q-92 40-184 0z"),
    before: shape("M112 300C96 150 304 150 288 300q-6-70-50-84-60 30-110 14-14 30-16 70z"),
  };
  const bun = {
    behind: `<circle cx="200" cy="150" r="38" fill="${hair}"/>`,
    before: shape("M116 290C100 140 300 140 284 290q-20-80-84-82t-84 82z"),
  };
  const curls = {
    behind: `<circle cx="200" cy="256" r="112" fill="${hair}"/>`,
    before: shape("M118 286c-4-130 168-130 164 0q-8-54-40-66-70 8-124 66z"),
  };
  const cap = {
    behind: "",
    before: `${shape("M104 268q96-60 192 0l-10-40C270 130 130 130 114 228z", accent)}${shape("M92 270q108-56 216 0-108-26-216 0z", front)}`,
  };
  const style = pick([long, bun, curls, cap]) ?? cap;
  // Later shapes cover earlier ones, so the order matters: background, back hair, shoulders, neck,
  // head, front hair. The disc's centre lies between 120 and 280 across, around the middle at 200.
  return `<rect width="400" height="600" fill="${sky}"/>
    <circle cx="${(120 + random() * 160).toFixed()}" cy="230" r="190" fill="${middle}" opacity=".55"/>
    ${style.behind}${shape("M30 600c0-130 80-160 170-160s170 30 170 160z", front)}
    ${shape("M154 436h92l-46 84z", skin)}<path d="M150 440l50 90 50-90" fill="none" stroke="${light}" stroke-width="8"/>
    ${shape("M166 370h68v76q-34 40-68 0z", skin)}<path d="M166 392q34 30 68 0v22q-40 20-68 0z" opacity=".18"/>
    <ellipse cx="200" cy="296" rx="80" ry="100" fill="${skin}"/>${style.before}`;
};
