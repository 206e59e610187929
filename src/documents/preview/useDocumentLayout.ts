/*
 * Splits the groups drawn in a host element into pages, column by column, and keeps the last
 * result in React state. After each change the effect waits for fonts and pictures, lays out the
 * columns in order, then stores the pages or the error together with the groups array they belong
 * to. Rendering compares that array by identity, so the caller has to pass the same array while
 * nothing changes: a new one with equal content starts another run and makes the pages no longer
 * current.
 */
import { useLayoutEffect, useRef, useState } from "react";
import type { DocumentAtom } from "../atoms/documentDefinition";
import type { AtomGroup } from "./atomGroups";
import { paginateDocumentColumn } from "./paginateDocumentColumn";
import { waitForDocumentAssets } from "./waitForDocumentAssets";

/** Results name the groups they were computed for, so that none is ever taken for that of a newer definition. */
type Layout = { key: string; groupsPerColumn: AtomGroup[][]; pagesPerColumn: DocumentAtom[][][] };
type Failure = { groupsPerColumn: AtomGroup[][]; message: string };

/** Paginates the groups drawn in the element of `hostRef`, each time they change. */
export const useDocumentLayout = (key: string, groupsPerColumn: AtomGroup[][], enabled: boolean) => {
  const hostRef = useRef<HTMLDivElement>(null);
  const [layout, setLayout] = useState<Layout | null>(null);
  const [failure, setFailure] = useState<Failure | null>(null);

  useLayoutEffect(() => {
    const host = hostRef.current;
    if (!enabled || !host) return;
    // Each run has its own controller, aborted when the inputs change or the component unmounts.
    // The wait may still settle after that, so both handlers check the signal before they touch
    // the state.
    const run = new AbortController();
    waitForDocumentAssets(host, run.signal)
      .then(() => {
        if (run.signal.aborted) return;
        // An error thrown while paginating also lands in the `catch` below. The previous layout is
        // then kept, next to the failure.
        setLayout({ key, groupsPerColumn, pagesPerColumn: paginateColumns(host, groupsPerColumn) });
        setFailure(null);
      })
      .catch((error: unknown) => {
        if (run.signal.aborted) return;
        console.error("document_pagination_failed", error);
        const message = error instanceof Error ? error.message : "La pagination du document a échoué.";
        setFailure({ groupsPerColumn, message });
      });
    return () => run.abort();
  }, [key, groupsPerColumn, enabled]);

  // Pages from older groups are reused only with the same number of columns: after a change from
  // two columns to one, `pagesPerColumn` is null until the new run ends.
  const isSameFamily = layout?.key === key && layout.pagesPerColumn.length === groupsPerColumn.length;
  return {
    hostRef,
    /** The current pages, or the previous ones of the same key while the new ones are computed. */
    pagesPerColumn: isSameFamily ? layout.pagesPerColumn : null,
    isCurrent: layout?.groupsPerColumn === groupsPerColumn,
    error: enabled && failure?.groupsPerColumn === groupsPerColumn ? failure.message : undefined,
  };
};

const paginateColumns = (host: Element, groupsPerColumn: AtomGroup[][]) => {
  const sourcePage = host.querySelector("[data-document-source-page]");
  const firstTemplate = host.querySelector('[data-document-template-page="first"]');
  const continuationTemplate = host.querySelector('[data-document-template-page="continuation"]');
  if (!sourcePage || !firstTemplate || !continuationTemplate) {
    throw new Error("Les pages de mesure du document sont incomplètes.");
  }
  const measuring = { host, sourcePage, firstTemplate, continuationTemplate };
  const seededSlotHtmlPerColumn: string[][] = [];
  // The columns must run in order: column 2 is measured with the markup of columns 0 and 1, pushed
  // here as each one finishes.
  return groupsPerColumn.map((groups, columnIndex) => {
    const column = paginateDocumentColumn({ ...measuring, groups, columnIndex, seededSlotHtmlPerColumn });
    seededSlotHtmlPerColumn.push(column.slotHtmlPerPage);
    return column.pages;
  });
};
