export type Size = { width: number; height: number };

const positiveOr = (value: number | undefined, otherwise: number) =>
  value !== undefined && Number.isFinite(value) && value > 0 ? value : otherwise;

/** The frame in which an image of this ratio is cut, in the units that everything else here counts in. */
export const frameOf = (ratio: number): Size => {
  const side = positiveOr(ratio, 1);
  return side >= 1
    ? { width: 360, height: Math.max(120, Math.round(360 / side)) }
    : { width: Math.max(120, Math.round(310 * side)), height: 310 };
};

export const outputSizeOf = (width: number, height: number | undefined, ratio: number): Size => ({
  width,
  height: positiveOr(height, Math.round(width / positiveOr(ratio, 1))),
});

/** From half the size at -100 to three times at +100. */
export const zoomFactorOf = (step: number) => (step >= 0 ? 1 + step / 50 : 1 + step / 200);

type Placing = { zoom: number; x: number; y: number };

/** Where the image stands in the frame: at zoom 0 it covers it. */
export const placeImage = (image: Size, frame: Size, { zoom, x, y }: Placing) => {
  const scale = Math.max(frame.width / image.width, frame.height / image.height) * zoomFactorOf(zoom);
  const width = image.width * scale;
  const height = image.height * scale;
  return { left: (frame.width - width) / 2 + x, top: (frame.height - height) / 2 + y, width, height };
};
