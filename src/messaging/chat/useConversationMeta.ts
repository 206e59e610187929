import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { useMessagesContext } from "../windows/MessagesProvider";

/** The title and the other participant of a conversation between people of the platform; of null, nothing. */
export const useConversationMeta = (conversationId: number | null) => {
  const { getConversationMeta } = useMessagesContext();
  const load = async () => {
    const found = await getConversationMeta(conversationId);
    if (!found) throw new Error("Les informations de la conversation sont introuvables.");
    return found;
  };
  return useLiveQuery(["messages", "conversationMeta", conversationId], conversationId === null ? null : load);
};
