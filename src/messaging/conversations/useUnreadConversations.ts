import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { messagesInboxApi } from "../api/messagesInboxApi";

const loadUnread = async () => {
  const { items } = await messagesInboxApi.conversationPage(50, 0);
  return items.filter(({ unreadCount }) => unreadCount > 0);
};

/** Those of the person's latest conversations that hold unread messages: the unified list doesn't say. */
export const useUnreadConversations = () =>
  // The key starts as that of the header's list, with which it is refreshed.
  useLiveQuery(["messages", "conversationPage", "unread"], loadUnread).data ?? [];
