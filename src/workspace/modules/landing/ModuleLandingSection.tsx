/*
 * Wraps content in a section that stays shifted and transparent until `useFirstSight` reports it
 * seen; in print or with reduced motion it shows at once.
 */
import type { ComponentProps } from "react";
import { useFirstSight } from "./useFirstSight";

/** A section that fades in when it scrolls into view. */
export const ModuleLandingSection = ({ className = "", ...section }: ComponentProps<"section">) => {
  // For a section 5000 px tall in an 800 px window, the hook lowers this share to 200 / 5000 =
  // 0.04.
  const { ref, isSeen } = useFirstSight<HTMLElement>(0.14);
  return (
    <section
      ref={ref}
      {...section}
      className={`transition duration-650 ease-[cubic-bezier(0.22,1,0.36,1)] ${isSeen ? "" : "not-print:motion-safe:translate-y-7 not-print:motion-safe:opacity-0"} ${className}`}
    />
  );
};
