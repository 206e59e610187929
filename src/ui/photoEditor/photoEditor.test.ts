/*
 * Checks the arithmetic of the frame, the output size and the placement, then the pixel rules of
 * the signature retouch. Everything here works on plain numbers and arrays, without a canvas.
 */
import { expect, test } from "vitest";
import { frameOf, outputSizeOf, placeImage, zoomFactorOf } from "./photoGeometry";
import { retouchSignature } from "./retouchSignature";

// At ratio 10 the height would be 36 and is raised to the minimum of 120; at 0.5 the width is half
// of 310.
test.each([
  [1, { width: 360, height: 360 }],
  [3, { width: 360, height: 120 }],
  [10, { width: 360, height: 120 }],
  [0.5, { width: 155, height: 310 }],
])("an image of ratio %s is cut in the frame %j", (ratio, frame) => expect(frameOf(ratio)).toEqual(frame));

test("what is kept follows the ratio unless a height is given", () => {
  expect(outputSizeOf(800, undefined, 4 / 3)).toEqual({ width: 800, height: 600 });
  expect(outputSizeOf(900, 300, 1)).toEqual({ width: 900, height: 300 });
});

// To cover the frame, 600 × 300 is scaled by 1.2 to 720 × 360, and the extra width is shared by
// both sides: -180. At -100 that size is halved, which leaves 90 above and below.
test("an image covers the frame until it is zoomed out", () => {
  const frame = { width: 360, height: 360 };
  const place = (zoom: number) => placeImage({ width: 600, height: 300 }, frame, { zoom, x: 0, y: 0 });
  expect(place(0)).toEqual({ left: -180, top: 0, width: 720, height: 360 });
  expect(place(-100)).toEqual({ left: 0, top: 90, width: 360, height: 180 });
  expect(zoomFactorOf(100)).toBe(3);
});

test("paper begins above a lightness of 235", () => {
  const pixels = new Uint8ClampedArray([235, 235, 235, 255, 236, 236, 236, 255]);
  retouchSignature(pixels, { clearsPaper: true, inkColor: null });
  expect([pixels[3], pixels[7]]).toEqual([255, 0]);
});

/**
 * Three RGBA pixels: the first is light enough to be paper, the second has a lightness of about
 * 28.
 */
const paper = [250, 250, 250, 255];
const ink = [20, 20, 90, 200];
/**
 * Black, but with an alpha under 8: it is skipped, so it stays the same in each case.
 */
const trace = [0, 0, 0, 7];

test.each([
  ["paper goes, ink stays", { clearsPaper: true, inkColor: null }, [250, 250, 250, 0, ...ink, ...trace]],
  ["ink changes, paper stays", { clearsPaper: false, inkColor: "#ff0000" }, [...paper, 255, 0, 0, 200, ...trace]],
  ["a colour that is none is black", { clearsPaper: false, inkColor: "red" }, [...paper, 0, 0, 0, 200, ...trace]],
])("in a signature, %s", (_what, retouch, expected) => {
  const pixels = new Uint8ClampedArray([...paper, ...ink, ...trace]);
  retouchSignature(pixels, retouch);
  expect([...pixels]).toEqual(expected);
});
