/*
 * Invalidates the cached conversations, invitations and workspace history on socket events, so
 * that queries in use load again and the others do so when next needed.
 */
import { useQueryClient } from "@tanstack/react-query";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";

/**
 * These are prefixes: React Query matches the start of a key, so "communications" also covers the
 * unified list of each scope, search and number of pages.
 */
const changingKeys = [["communications"], ["personalInvitations"], ["messages", "espaceHistory"]];

/** Loads the conversations again whenever something may have changed in them. */
export const useFreshCommunications = () => {
  const queryClient = useQueryClient();
  const { socket } = useSocketContext();
  const refresh = () => {
    for (const queryKey of changingKeys) queryClient.invalidateQueries({ queryKey });
  };
  useSocketEvent(socket, "connect", refresh);
  useSocketEvent(socket, "contact:changed", refresh);
  useSocketEvent(socket, "mediathequeReaderChanged", refresh);
  useSocketEvent(socket, "communications:changed", refresh);
  useSocketEvent(socket, "message:notify", refresh);
};
