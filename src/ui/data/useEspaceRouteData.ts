import { getErrorMessage } from "../toasts/getErrorMessage";
import { loadFailure } from "./QueryView";
import { useEspaceQuery } from "./useEspaceQuery";

type EspaceRouteDataOptions<Data> = {
  /** As a rule, whether the person may read the data. */
  enabled: boolean;
  /** The same function as long as it loads the same thing: its identity is the query's key. */
  load: () => Promise<Data>;
};

const loaderIds = new WeakMap<object, number>();
let lastLoaderId = 0;

/** `useEspaceQuery` for a loader without a key, with its error as a text. */
export const useEspaceRouteData = <Data>({ enabled, load }: EspaceRouteDataOptions<Data>) => {
  if (!loaderIds.has(load)) loaderIds.set(load, ++lastLoaderId);
  const { data, error, isLoading, refetch } = useEspaceQuery(["route", loaderIds.get(load)], enabled ? load : null);
  const reload = async () => {
    if (enabled) await refetch();
  };
  return { data, error: error && getErrorMessage(error, loadFailure), loading: isLoading, reload };
};
