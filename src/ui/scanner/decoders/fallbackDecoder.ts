import type { BarcodeFormat } from "../scanTypes";
import type { FrameDecoder } from "./frameDecoder";

/** Reads every format, 2D codes included, in any browser. */
export const createFallbackDecoder =
  (formats: readonly BarcodeFormat[]): FrameDecoder =>
  async (picture) => {
    const { readAnyCode } = await import("./readAnyCode");
    return readAnyCode(picture, formats);
  };
