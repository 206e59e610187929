import type { BarcodeFormat } from "../scanTypes";
import { createBrowserDecoder } from "./browserDecoder";
import { createFallbackDecoder } from "./fallbackDecoder";
import type { FrameDecoder } from "./frameDecoder";
import { createLinearDecoder } from "./linearDecoder";

/** The decoders that can read the formats, in the order in which each picture is shown to them. */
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
