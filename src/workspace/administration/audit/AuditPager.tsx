import { ChevronLeft, ChevronRight } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import type { auditPaging } from "./auditPaging";

type AuditPagerProps = {
  paging: NonNullable<ReturnType<typeof auditPaging>>;
  isLoading: boolean;
  onMove: (offset: number) => void;
};

export const AuditPager = ({ paging: { first, last, previous, next }, isLoading, onMove }: AuditPagerProps) => (
  <nav aria-label="Pages de l’historique" className="flex flex-wrap items-center justify-between gap-3">
    <Button
      icon={ChevronLeft}
      disabled={isLoading || previous === null}
      onClick={() => previous !== null && onMove(previous)}
    >
      Précédent
    </Button>
    <span className="text-muted tabular-nums">
      Actions {first} à {last}
    </span>
    <Button disabled={isLoading || next === null} onClick={() => next !== null && onMove(next)}>
      Suivant <ChevronRight size={20} strokeWidth={1.75} aria-hidden />
    </Button>
  </nav>
);
