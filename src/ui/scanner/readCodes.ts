import { toError } from "@/core/session/toError";
import { captureFrame } from "./captureFrame";
import { createReadFilter } from "./createReadFilter";
import type { FrameDecoder } from "./decoders/frameDecoder";
import { isValidScanCode } from "./scanCodeChecks";
import type { DetectionBox, ScanHandler } from "./scanTypes";

export type CameraReadListeners = {
  onScan: ScanHandler;
  onError: (error: Error) => void;
  /** A picture without any code. */
  onEmpty: () => void;
  /** Every sight of a code, also when it was passed on a moment ago. */
  onDetect: (code: string) => void;
  onLocate: (box: DetectionBox | null) => void;
};

type ReadingPace = { scanIntervalMs: number; duplicateDelayMs: number };

/** Passes the video's frames to the decoders, one at a time, until the signal aborts. */
export const readCodes = (
  video: HTMLVideoElement,
  decoders: FrameDecoder[],
  { scanIntervalMs, duplicateDelayMs }: ReadingPace,
  { onScan, onError, onEmpty, onDetect, onLocate }: CameraReadListeners,
  signal: AbortSignal,
) => {
  const surface = document.createElement("canvas");
  const filter = createReadFilter(duplicateDelayMs);

  const readFrame = async () => {
    const frame = captureFrame(video, surface);
    if (!frame) return;
    const reading = await decode(surface, decoders);
    if (signal.aborted) return;
    if (!reading) {
      onLocate(null);
      onEmpty();
      return;
    }
    const { code, format, points, isUncertain } = reading;
    onLocate(frame.locate(points));
    if (isUncertain && !filter.confirms(code, format)) return;
    onDetect(code);
    if (filter.isNew(code)) onScan(code, { code, source: "camera", format });
  };

  const readNextFrame = async () => {
    if (signal.aborted) return;
    await readFrame().catch((error: unknown) => onError(toError(error, "Le détecteur a produit une erreur invalide.")));
    setTimeout(readNextFrame, scanIntervalMs);
  };
  setTimeout(readNextFrame, scanIntervalMs);
};

const decode = async (picture: HTMLCanvasElement, decoders: FrameDecoder[]) => {
  for (const read of decoders) {
    const reading = await read(picture).catch(() => null);
    if (reading && isValidScanCode(reading.code, reading.format)) return { ...reading, code: reading.code.trim() };
  }
  return null;
};
