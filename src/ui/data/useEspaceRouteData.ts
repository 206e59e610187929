import { useCallback, useEffect, useRef, useState } from "react";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";

type EspaceRouteDataOptions<Data> = {
  /** As a rule, whether the person may read the data. */
  enabled: boolean;
  /** The same function as long as it loads the same thing. */
  load: () => Promise<Data>;
};

/** Loads the data of a page. What is shown stays while it loads again, and only the answer to the last load counts. */
export const useEspaceRouteData = <Data>({ enabled, load }: EspaceRouteDataOptions<Data>) => {
  const [data, setData] = useState<Data>();
  const [error, setError] = useState<string | null>(null);
  const lastRun = useRef(0);

  const reload = useCallback(async () => {
    if (!enabled) return;
    const run = ++lastRun.current;
    setError(null);
    try {
      const loaded = await load();
      if (run === lastRun.current) setData(() => loaded);
    } catch (failure) {
      const message = getErrorMessage(failure, "Les données de cette page n’ont pas pu être chargées.");
      if (run === lastRun.current) setError(message);
    }
  }, [enabled, load]);

  useEffect(() => {
    reload();
    return () => void lastRun.current++;
  }, [reload]);

  return { data, error, loading: enabled && data === undefined && error === null, reload };
};
