import type { ReactNode } from "react";

/** Whether a value is nothing, or the dash that stands for nothing: compact cards leave it out. */
export const isPlaceholder = (value: ReactNode) =>
  typeof value === "string" ? /^\s*[-–—]?\s*$/.test(value) : value === null || value === undefined || value === false;
