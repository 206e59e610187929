/*
 * Exports a two-coloured image through drawPhoto and reads single pixels of the result back, to
 * check placement, rotation and background together. The sample points are chosen from the
 * geometry of an 80 × 80 output.
 */
import { expect, test } from "vitest";
import { drawPhoto } from "./drawPhoto";
import { startEdition } from "./photoEdition";
import { frameOf } from "./photoGeometry";

/** Twice as wide as high, red on the left and blue on the right. */
const createImage = async () => {
  const canvas = new OffscreenCanvas(200, 100);
  const surface = canvas.getContext("2d");
  if (!surface) throw new Error();
  for (const [color, left] of [["red", 0] as const, ["blue", 100] as const]) {
    surface.fillStyle = color;
    surface.fillRect(left, 0, 100, 100);
  }
  const image = new Image();
  image.src = URL.createObjectURL(await canvas.convertToBlob());
  await image.decode();
  return image;
};

/**
 * Gives one [red, green, blue, alpha] list per point, in the order of the points.
 */
const readColors = async (photo: Blob, points: readonly (readonly [x: number, y: number])[]) => {
  const bitmap = await createImageBitmap(photo);
  const surface = new OffscreenCanvas(bitmap.width, bitmap.height).getContext("2d");
  surface?.drawImage(bitmap, 0, 0);
  return points.map(([x, y]) => [...(surface?.getImageData(x, y, 1, 1).data ?? [])]);
};

test("a JPEG has no transparency: its empty bands take the background colour, not black", async () => {
  // A null background starts the edition as transparent, with white as the colour in reserve. At
  // zoom -100 the image fills the full width but half the height, so rows 0 to 20 and 60 to 80 are
  // empty; the point (40, 2) lies in the upper band.
  const edition = { ...startEdition(null), zoom: -100 };
  const output = { size: { width: 80, height: 80 }, type: "image/jpeg", quality: 1, isSignature: false };
  const photo = await drawPhoto(await createImage(), frameOf(1), edition, output);
  expect([photo.type, ...(await readColors(photo, [[40, 2]]))]).toEqual(["image/jpeg", [255, 255, 255, 255]]);
});

test("what is kept is what the frame shows: zoomed out, turned, on its background", async () => {
  // The quarter turn is clockwise: the red left half ends on top, the blue one below. The image
  // then spans columns 20 to 60, which leaves (5, 40) on the green background.
  const edition = { ...startEdition("#00ff00"), zoom: -100, rotation: 90 };
  const output = { size: { width: 80, height: 80 }, type: "image/png", quality: 1, isSignature: false };
  const photo = await drawPhoto(await createImage(), frameOf(1), edition, output);

  const [top, bottom, left] = await readColors(photo, [
    [40, 10],
    [40, 70],
    [5, 40],
  ]);
  expect({ top, bottom, left }).toEqual({ top: [255, 0, 0, 255], bottom: [0, 0, 255, 255], left: [0, 255, 0, 255] });
});
