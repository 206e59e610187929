import type { DetectionBox } from "./scanTypes";

export type Point = { x: number; y: number };

/** The band of the camera's picture that is decoded, in fractions of it: where people are asked to hold the code. */
export const scanCropRegion = { left: 0.02, top: 0.34, width: 0.96, height: 0.32 };

/** The whole pixels of a frame that a region, given in fractions, covers: at least one, none outside the frame. */
export const computeCropRect = (frameWidth: number, frameHeight: number, region: DetectionBox) => {
  const fullWidth = Math.max(1, Math.floor(frameWidth));
  const fullHeight = Math.max(1, Math.floor(frameHeight));
  const x = Math.max(0, Math.floor(fullWidth * region.left));
  const y = Math.max(0, Math.floor(fullHeight * region.top));
  return {
    x,
    y,
    width: Math.min(Math.max(1, Math.floor(fullWidth * region.width)), fullWidth - x),
    height: Math.min(Math.max(1, Math.floor(fullHeight * region.height)), fullHeight - y),
  };
};

/** The box around the points of a code, in fractions of the frame. */
export const toDetectionBox = (points: Point[], frameWidth: number, frameHeight: number): DetectionBox | null => {
  const known = points.filter(({ x, y }) => Number.isFinite(x) && Number.isFinite(y));
  if (known.length === 0 || frameWidth <= 0 || frameHeight <= 0) return null;
  const across = known.map(({ x }) => clampFraction(x / frameWidth));
  const down = known.map(({ y }) => clampFraction(y / frameHeight));
  const left = Math.min(...across);
  const top = Math.min(...down);
  return { left, top, width: Math.max(...across) - left, height: Math.max(...down) - top };
};

const clampFraction = (value: number) => Math.min(1, Math.max(0, value));
