/*
 * Splits a heading into words and uncovers them in turn through `clip-path`. Screen readers get
 * the whole text from the label.
 */
import { Fragment } from "react";
import { useInView } from "./useInView";

/** A heading whose words fade in one by one each time it scrolls into view. */
export const WordRevealHeading = ({ text }: { text: string }) => {
  // Starts once three quarters of the heading are in view.
  const { ref, isInView } = useInView<HTMLHeadingElement>(0.75);
  // The third word waits 2 × 240 = 480 ms and is uncovered by 660 ms.
  return (
    <h3 ref={ref} aria-label={text} className="text-balance font-semibold text-xl">
      {text.split(" ").map((word, index) => (
        <Fragment key={index}>
          {index > 0 && " "}
          <span
            aria-hidden
            style={isInView ? { transitionDelay: `${index * 240}ms` } : undefined}
            className={`inline-block whitespace-nowrap [clip-path:inset(0)] ${isInView ? "transition-[clip-path] duration-180 ease-linear" : "not-print:motion-safe:[clip-path:inset(0_100%_0_0)]"}`}
          >
            {word}
          </span>
        </Fragment>
      ))}
    </h3>
  );
};
