import { startTransition, useEffect, useRef, useState } from "react";
import { countResults, useAnnouncedResults } from "../feedback/useAnnouncedResults";
import { usePrinting } from "../print/usePrinting";
import { whenNearScreen } from "../whenNearScreen";

const batchSize = 16;

/**
 * Renders a long list one batch at a time: the next batch when `sentinel`, placed after the last row, nears the screen,
 * and every row for print.
 */
export const useIncrementalRows = <Row,>(rows: readonly Row[]) => {
  const [count, setCount] = useState(batchSize);
  // After a search has shortened the list, clearing it starts again from a short one.
  if (count >= rows.length + batchSize && count > batchSize) setCount(Math.max(batchSize, rows.length));
  const hasMore = count < rows.length;
  useAnnouncedResults(countResults(rows.length));
  const sentinel = useRef<HTMLDivElement>(null);

  // A new observer for each batch: it reports at once when the sentinel is still near.
  useEffect(() => {
    if (!hasMore || !sentinel.current) return;
    return whenNearScreen(sentinel.current, "0px 0px 800px", () =>
      startTransition(() => setCount((current) => Math.max(current, count + batchSize))),
    );
  }, [count, hasMore]);

  // A sheet that is printed in place of the page needs no row.
  const isPrinting = usePrinting() && !document.querySelector("[data-prints-alone]");

  return {
    renderedRows: isPrinting ? rows : rows.slice(0, count),
    sentinel: hasMore && <div ref={sentinel} className="h-px" />,
  };
};
