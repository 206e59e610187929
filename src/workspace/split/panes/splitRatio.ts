/*
 * Defines the limits of the split ratios, and reads and stores one for each axis.
 */
import { readPreference, writePreference } from "@/core/shell/preferences";

export type SplitAxis = "columns" | "rows";

export const lowestRatio = 30;
export const highestRatio = 70;
const evenRatio = 50;

export const clampRatio = (ratio: number) => Math.min(highestRatio, Math.max(lowestRatio, ratio));

/** Parses a ratio from the URL or from storage. */
export const readSplitRatio = (text: string | null) => {
  // Absent or unreadable text gives the even split, whereas a number out of range is clamped:
  // "abc" becomes 50, "90" becomes 70.
  const ratio = Number(text ?? evenRatio);
  return Number.isFinite(ratio) ? clampRatio(ratio) : evenRatio;
};

const storageKeys = {
  columns: "brevantil:split-workspace:ratio",
  rows: "brevantil:split-workspace:row-ratio",
};

export const readStoredSplitRatio = (axis: SplitAxis) => readSplitRatio(readPreference(storageKeys[axis]));

export const storeSplitRatio = (axis: SplitAxis, ratio: number) => writePreference(storageKeys[axis], String(ratio));
