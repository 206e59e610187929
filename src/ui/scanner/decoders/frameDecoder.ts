import type { Point } from "../frameGeometry";

export type CodeReading = {
  code: string;
  /** As the decoder names it. */
  format: string;
  /** Around the code, in the picture's pixels. */
  points: Point[];
  /** Counts only when the next read says the same. */
  isUncertain?: boolean;
};

/** Finds one code in a picture, or none; failing counts as finding none. */
export type FrameDecoder = (picture: HTMLCanvasElement) => Promise<CodeReading | null>;
