import { keepPreviousData, type QueryKey, skipToken, useQuery, useQueryClient } from "@tanstack/react-query";
import { useContext } from "react";
import { refreshQueries } from "@/core/api/queryClient";
import { SocketContext } from "@/core/realtime/contextSocket";
import { useReconnection } from "@/core/realtime/useReconnection";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import type { ServerEvent } from "@/core/records/realtimeEvents";

export type LiveQueryOptions = {
  /** The realtime events after which the data is loaded again. "connect" adds the first connection. */
  refreshOn?: readonly (ServerEvent | "connect")[];
  /** Skips the events whose payload is about something else. */
  refreshIf?: (payload: unknown) => boolean;
  /** Keeps the data of the previous key until the new one's arrives: for a search or a page number in the key. */
  keepPrevious?: boolean;
  /** Forgets the data once nothing shows it: for a form, which copies it once and must not start from an old answer. */
  noCache?: boolean;
};

/**
 * Loads data that belongs to the account, and again after a realtime event or a reconnection. With `load` null (no
 * right, no valid id) nothing is sent and nothing is shown. A workspace's data goes through `useEspaceQuery`.
 */
export const useLiveQuery = <Data>(
  key: QueryKey,
  load: (() => Promise<Data>) | null,
  { refreshOn = [], refreshIf = () => true, keepPrevious = false, noCache = false }: LiveQueryOptions = {},
) => {
  const queryClient = useQueryClient();
  // Public pages have no socket.
  const socket = useContext(SocketContext)?.socket ?? null;
  const refresh = () => load && refreshQueries(queryClient, key);
  useSocketEvent(socket, refreshOn, (payload) => refreshIf(payload) && refresh());
  useReconnection(socket, refresh);

  return useQuery({
    // Another key, so that who loses a right stops seeing what the cache still holds.
    queryKey: load ? key : ["disabled"],
    queryFn: load ? () => load() : skipToken,
    placeholderData: keepPrevious && load ? keepPreviousData : undefined,
    ...(noCache && { gcTime: 0 }),
  });
};
