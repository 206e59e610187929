import type { PropsWithChildren } from "react";

/** The accessible name of a control that carries a `CountBadge`: "Messages, 3 non lus". */
export const labelWithCount = (label: string, count: number | null, [one, several]: [string, string]) =>
  count ? `${label}, ${count} ${count > 1 ? several : one}` : label;

/**
 * An icon with a counter; no counter for 0, or while it isn't known. CSS draws the number, so that it is no text of the
 * control, whose name says what it counts.
 */
export const CountBadge = ({ count, children }: PropsWithChildren<{ count: number | null }>) => (
  <span className="relative grid shrink-0 place-items-center">
    {children}
    {count !== null && count > 0 && (
      <span
        data-count={count > 99 ? "99+" : count}
        className="absolute bottom-[calc(100%-10px)] left-[calc(100%-10px)] min-w-4.5 rounded-full bg-danger px-1 text-center font-semibold text-[11px] text-on-danger leading-4.5 after:content-[attr(data-count)]"
      />
    )}
  </span>
);
