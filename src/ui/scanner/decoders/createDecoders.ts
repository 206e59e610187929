import type { BarcodeFormat } from "../scanTypes";
import { createBrowserDecoder } from "./browserDecoder";
import type { FrameDecoder } from "./frameDecoder";
import { createLinearDecoder } from "./linearDecoder";

/** The decoders that can read the formats, in the order in which they are tried on each frame. */
export const createDecoders = async (
  formats: readonly BarcodeFormat[],
  maxLinearAverageError: number,
): Promise<FrameDecoder[]> => {
  const decoders = [
    createLinearDecoder(formats, maxLinearAverageError),
    await createBrowserDecoder(formats).catch(() => null),
    createFallbackDecoder(formats),
  ];
  return decoders.filter((decoder) => decoder !== null);
};

/** Reads every format, 2D codes included, in any browser. */
const createFallbackDecoder =
  (formats: readonly BarcodeFormat[]): FrameDecoder =>
  async (picture) => {
    const { readAnyCode } = await import("./readAnyCode");
    return readAnyCode(picture, formats);
  };
