import { useQuery } from "@tanstack/react-query";
import { useAuth } from "@/core/session/contextAuthentification";
import { messagesInboxApi } from "./api/messagesInboxApi";

/** How many messages the signed-in person hasn't read; null while it isn't known. */
export const useUnreadMessages = () => {
  const { utilisateur } = useAuth();
  const { data } = useQuery({
    queryKey: ["messages", "unreadCount"],
    queryFn: messagesInboxApi.unreadCount,
    enabled: utilisateur !== null,
    staleTime: 30_000,
  });
  return data?.unreadCount ?? null;
};
