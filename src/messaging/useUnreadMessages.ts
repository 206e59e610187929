import { useQuery } from "@tanstack/react-query";
import { useAuth } from "@/core/session/contextAuthentification";

/** The client is imported lazily, to keep it out of the workspace's frame. */
const loadUnreadCount = async () => {
  const { messagesInboxApi } = await import("./api/messagesInboxApi");
  return messagesInboxApi.unreadCount();
};

/** The user's count of unread messages; null until it is loaded. */
export const useUnreadMessages = () => {
  const { utilisateur } = useAuth();
  const { data } = useQuery({
    queryKey: ["messages", "unreadCount"],
    queryFn: loadUnreadCount,
    enabled: utilisateur !== null,
    staleTime: 30_000,
  });
  return data?.unreadCount ?? null;
};
