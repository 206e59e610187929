import type { Point } from "../frameGeometry";
import type { BarcodeFormat } from "../scanTypes";
import type { FrameDecoder } from "./frameDecoder";

type DetectedCode = { rawValue: string; format: string; cornerPoints: Point[]; boundingBox: DOMRectReadOnly };
type BrowserDetector = { detect: (picture: HTMLCanvasElement) => Promise<DetectedCode[]> };
type BrowserDetectorClass = {
  new (options: { formats: BarcodeFormat[] }): BrowserDetector;
  getSupportedFormats?: () => Promise<string[]>;
};

declare global {
  var BarcodeDetector: BrowserDetectorClass | undefined;
}

/** The detector that some browsers bring along; null when this one doesn't, or can't read any of the formats. */
export const createBrowserDecoder = async (formats: readonly BarcodeFormat[]): Promise<FrameDecoder | null> => {
  const Detector = globalThis.BarcodeDetector;
  if (!Detector) return null;
  const supported = (await Detector.getSupportedFormats?.()) ?? formats;
  const wanted = formats.filter((format) => supported.includes(format));
  if (wanted.length === 0) return null;
  const detector = new Detector({ formats: wanted });
  return async (picture) => {
    const found = (await detector.detect(picture)).find(({ rawValue }) => rawValue.trim() !== "");
    return found ? { code: found.rawValue, format: found.format, points: cornersOf(found) } : null;
  };
};

const cornersOf = ({ cornerPoints, boundingBox: box }: DetectedCode) =>
  cornerPoints.length > 0
    ? cornerPoints
    : [
        { x: box.left, y: box.top },
        { x: box.right, y: box.bottom },
      ];
