import { ChevronLeft, ChevronRight } from "lucide-react";
import { Button } from "../buttons/Button";
import { countResults, useAnnouncedResults } from "../feedback/useAnnouncedResults";
import { formatNumber } from "../format";

type PagerProps = {
  /** From 1. */
  page: number;
  pageSize: number;
  /** How many rows this page shows. */
  rowCount: number;
  /** Without it, a full page is taken to have a next one. */
  total?: number;
  /** For a server that says so in place of a total. The pager is then shown even for a single page. */
  hasNext?: boolean;
  /** What the rows are, as in "Actions 1 à 100". Without it the pager shows the page’s number. */
  rowsName?: string;
  /** Replaces the range, and is shown even when the list fits on one page. */
  summary?: string;
  /** Names the pager for screen readers. */
  label?: string;
  previousLabel?: string;
  nextLabel?: string;
  disabled?: boolean;
  onPageChange: (page: number) => void;
};

/** Previous and next, around the range of rows shown. Nothing when the list fits on one page. */
export const Pager = ({
  page,
  pageSize,
  rowCount,
  total,
  hasNext: isKnownToHaveNext,
  rowsName,
  summary,
  label = "Pages de la liste",
  previousLabel = "Précédent",
  nextLabel = "Suivant",
  disabled = false,
  onPageChange,
}: PagerProps) => {
  const offset = (page - 1) * pageSize;
  const last = offset + rowCount;
  const hasNext = isKnownToHaveNext ?? (total === undefined ? rowCount === pageSize : last < total);
  // After the list, which only knows its page.
  useAnnouncedResults(hasNext ? (total ? countResults(total) : `Plus de ${countResults(last)}`) : null);
  if (page === 1 && !hasNext && isKnownToHaveNext === undefined)
    return summary ? <p className="text-muted text-sm tabular-nums">{summary}</p> : null;
  const range = rowsName && `${rowsName} ${formatNumber(Math.min(offset + 1, last))} à ${formatNumber(last)}`;
  return (
    <nav aria-label={label} className="flex flex-wrap items-center justify-between gap-3">
      <Button icon={ChevronLeft} disabled={disabled || page === 1} onClick={() => onPageChange(page - 1)}>
        {previousLabel}
      </Button>
      <span className="text-muted tabular-nums max-sm:order-first max-sm:w-full max-sm:text-center">
        {summary ?? (range || `Page ${page}`)}
        {rowsName && total !== undefined && ` sur ${formatNumber(total)}`}
      </span>
      <Button disabled={disabled || !hasNext} onClick={() => onPageChange(page + 1)}>
        {nextLabel} <ChevronRight size={20} strokeWidth={1.75} aria-hidden />
      </Button>
    </nav>
  );
};
