import { expect, test } from "vitest";
import { readPictureSize } from "./readPictureSize";

/** A comment, and the header of a frame of 600 × 400 pixels. */
const comment = "fffe0004ffc0";
const frame = "ffc0000b080190025801011100";

test.each([
  ["right after the signature", frame],
  ["behind a segment that looks like it", comment + frame],
  ["behind a filling byte", `${comment}ff${frame}`],
  ["behind bytes that decoders skip", `${comment}0000${frame}`],
])("the size of a JPEG is found %s", (_, segments) => {
  expect(readPictureSize(Buffer.from(`ffd8${segments}`, "hex"), "image/jpeg")).toEqual({ width: 600, height: 400 });
});

test("a JPEG that ends within its header has no size", () => {
  expect(readPictureSize(Buffer.from(`ffd8${comment}`, "hex"), "image/jpeg")).toBeNull();
});

test("a GIF is as large as its first frame", () => {
  const extension = "21f9040000000000";
  const gif = `47494638396105000500800000${"00".repeat(6)}${extension}2c0000000058029001`;
  expect(readPictureSize(Buffer.from(gif, "hex"), "image/gif")).toEqual({ width: 600, height: 400 });
});
