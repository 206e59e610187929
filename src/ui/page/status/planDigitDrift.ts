type Box = { width: number; height: number };

export type DigitPlace = {
  /** The area in which the digit moves, and its centre's resting position there. */
  area: Box;
  digit: Box & { x: number; y: number };
  /** Each digit of a code keeps to its own band of the area, from the top down. */
  index: number;
  count: number;
};

/** The CSS perspective, in pixels. */
export const perspective = 900;

const furthest = -420;
const nearest = 360;
const margin = 20;

/** Picks a digit's next position at random: near or far, and never out of its band. */
export const planDigitDrift = ({ area, digit, index, count }: DigitPlace, random: () => number = Math.random) => {
  const between = (low: number, high: number) => low + random() * (high - low);
  const betweenOrMiddle = (low: number, high: number) => (low < high ? between(low, high) : (low + high) / 2);

  const z = between(furthest, nearest);
  const magnification = perspective / (perspective - z);
  const band = area.height / count;
  const wantedScale = z < 0 ? 0.58 + (0.42 * (z - furthest)) / -furthest : 1 + (1.1 * z) / nearest;
  // A tenth more than its size leaves room for its tilt.
  const reach = { width: digit.width * magnification * 1.1, height: digit.height * magnification * 1.1 };
  const scale = Math.min(wantedScale, (band - 2 * margin) / reach.height, (area.width - 2 * margin) / reach.width);

  const fromSide = margin + (reach.width * scale) / 2 + 6;
  const fromBandEdge = margin + (reach.height * scale) / 2 + 6;
  const nearness = (z - furthest) / (nearest - furthest);
  return {
    x: betweenOrMiddle(fromSide, area.width - fromSide) - digit.x,
    y: betweenOrMiddle(band * index + fromBandEdge, band * (index + 1) - fromBandEdge) - digit.y,
    z,
    scale,
    tiltX: between(-4, 4),
    tiltY: between(-4, 4),
    turn: between(-3, 3),
    nearness,
    opacity: 0.68 + 0.32 * nearness,
    seconds: between(4, 8),
  };
};
