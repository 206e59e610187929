import type { ComponentProps } from "react";

/** One choice among a few, or a toggle. */
export const ChoiceTile = ({
  isActive,
  className = "",
  ...button
}: ComponentProps<"button"> & { isActive: boolean }) => (
  <button
    type="button"
    aria-pressed={isActive}
    className={`flex min-h-10 min-w-10 items-center justify-center gap-x-2 rounded-control border border-line px-2 py-1 text-sm transition-colors hover:bg-accent-soft aria-pressed:border-accent aria-pressed:bg-accent-soft aria-pressed:text-accent aria-pressed:ring-1 aria-pressed:ring-accent pointer-coarse:min-h-11 pointer-coarse:min-w-11 ${className}`}
    {...button}
  />
);
