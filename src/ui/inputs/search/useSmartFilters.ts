import { useEffect, useEffectEvent, useRef, useState } from "react";
import { type SmartInputFilter, sameFilterList } from "./smartFilters";

/**
 * The active filters and their setter. The callback runs once for each real change.
 * New content of `initialFilters` replaces what was chosen.
 */
export const useSmartFilters = (
  initialFilters: readonly SmartInputFilter[],
  onFiltersChange: ((filters: SmartInputFilter[]) => void) | undefined,
) => {
  const [filters, setFilters] = useState<SmartInputFilter[]>([]);
  const latest = useRef(filters);

  const changeFilters = (next: readonly SmartInputFilter[]) => {
    if (sameFilterList(latest.current, next)) return;
    latest.current = [...next];
    setFilters(latest.current);
    onFiltersChange?.(latest.current);
  };

  const initialContent = JSON.stringify(initialFilters);
  const startAnew = useEffectEvent((content: string) => changeFilters(JSON.parse(content)));
  useEffect(() => startAnew(initialContent), [initialContent]);

  return [filters, changeFilters] as const;
};
