import { useQuery } from "@tanstack/react-query";
import { useAuth } from "@/core/session/contextAuthentification";
import { messagesInboxApi } from "./api/messagesInboxApi";

/** The user's count of unread messages; null until it is loaded. */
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
