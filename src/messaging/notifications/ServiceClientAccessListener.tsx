/*
 * Reacts to a change of access, and to each socket connection, by renewing the cached queries
 * under one key prefix.
 */
import { useQueryClient } from "@tanstack/react-query";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";

const deskKey = ["messages", "serviceClient"];

/** Refreshes the cached service desk data when the user's access to it changes. */
export const ServiceClientAccessListener = () => {
  const queryClient = useQueryClient();
  const { socket } = useSocketContext();

  const checkAccess = async () => {
    // Awaited first, so the access answer is renewed before the other entries are marked stale
    // without being fetched.
    await queryClient.refetchQueries({ queryKey: [...deskKey, "access"], exact: true, type: "active" });
    await queryClient.invalidateQueries({ queryKey: deskKey, refetchType: "none" });
  };
  useSocketEvent(socket, ["serviceClient:accessChanged", "connect"], checkAccess);
  return null;
};
