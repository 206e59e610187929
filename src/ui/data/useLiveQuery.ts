import { keepPreviousData, type QueryKey, skipToken, useQuery, useQueryClient } from "@tanstack/react-query";
import { useContext, useEffect, useEffectEvent } from "react";
import { loadFollowing } from "@/core/api/prefetchedRequests";
import { refreshQueries, refreshQueriesInTurn } from "@/core/api/queryClient";
import { SocketContext } from "@/core/realtime/contextSocket";
import { useReconnection } from "@/core/realtime/useReconnection";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import type { ServerEvent } from "@/core/records/realtimeEvents";

export type LiveQueryOptions<Data = unknown> = {
  /** The realtime events after which the data is loaded again. "connect" adds the first connection. */
  refreshOn?: readonly (ServerEvent | "connect")[];
  /** Skips the events whose payload is about something else. */
  refreshIf?: (payload: unknown) => boolean;
  /** Keeps the data of the previous key until the new one's arrives: for a search or a page number in the key. */
  keepPrevious?: boolean;
  /** Forgets the data once nothing shows it: for a form, which copies it once and must not start from an old answer. */
  noCache?: boolean;
  /** For how long, in ms, coming back to the page doesn't load the data again. */
  staleTime?: number;
  /** Loads the data again when the person comes back to the window, or to the application on a phone. */
  refreshOnFocus?: boolean;
  /** Loads the data again after so many ms, which may depend on the last answer. */
  refreshEvery?: (data: Data | undefined) => number;
};

/** Loads a key's queries again after the events that `options` name, and after a reconnection. */
export const useLiveRefresh = (
  key: QueryKey,
  isEnabled: boolean,
  {
    refreshOn = [],
    refreshIf = () => true,
    refreshOnFocus = false,
  }: Pick<LiveQueryOptions, "refreshOn" | "refreshIf" | "refreshOnFocus">,
) => {
  const queryClient = useQueryClient();
  // Public pages have no socket.
  const socket = useContext(SocketContext)?.socket ?? null;
  const refresh = () => isEnabled && refreshQueries(queryClient, key);
  useSocketEvent(
    socket,
    refreshOn,
    (payload) => isEnabled && refreshIf(payload) && refreshQueriesInTurn(queryClient, { queryKey: key }),
  );
  useReconnection(socket, refresh);

  const onFocus = useEffectEvent(refresh);
  useEffect(() => {
    if (!refreshOnFocus) return;
    const listening = new AbortController();
    window.addEventListener("focus", () => onFocus(), { signal: listening.signal });
    return () => listening.abort();
  }, [refreshOnFocus]);
};

/** A load that reads the `signal` is ended once nothing waits for its answer. */
export type Load<Data> = (context: { signal: AbortSignal }) => Promise<Data>;

/**
 * Loads data that belongs to the account, and again after a realtime event or a reconnection. With `load` null (no
 * right, no valid id) nothing is sent and nothing is shown. A workspace's data goes through `useEspaceQuery`.
 */
export const useLiveQuery = <Data>(key: QueryKey, load: Load<Data> | null, options: LiveQueryOptions<Data> = {}) => {
  const { refreshOn = [], keepPrevious = false, noCache = false, staleTime, refreshEvery } = options;
  useLiveRefresh(key, load !== null, options);

  const query = useQuery<Data>({
    // Another key, so that who loses a right stops seeing what the cache still holds.
    queryKey: load ? key : ["disabled"],
    queryFn: load
      ? // Reading the signal ends the load with its form: the next one would start from the answer before it.
        (context) => loadFollowing(refreshOn, () => load(noCache ? { signal: context.signal } : context))
      : skipToken,
    placeholderData: keepPrevious && load ? keepPreviousData : undefined,
    staleTime,
    refetchInterval: refreshEvery && (({ state }) => refreshEvery(state.data)),
    ...(noCache && { gcTime: 0 }),
  });
  // Nothing to load again: a failure would show in every query that is switched off, since they share their key.
  return load ? query : { ...query, refetch: async () => query };
};
