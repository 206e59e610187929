import { conversationDisplayTitle } from "../records/conversationDisplayTitle";
import type { ChatWindow } from "./chatWindows";

/** What a conversation is called, and who the other one is. */
export type ConversationMeta = {
  title: string;
  avatar: string | null;
  partenaireUtilisateurId: number | null;
  partenaireVerified: boolean;
};

/** The client is fetched with the first question: the sign-in page does without it. */
const loadSummary = async (conversationId: number) => {
  const { messagesInboxApi } = await import("../api/messagesInboxApi");
  return messagesInboxApi.conversationSummary(conversationId);
};

/** The title of the conversation's window holds, as the person knows it; null when there is none to be had. */
export const findConversationTitle = async (conversationId: number, window: ChatWindow | undefined) =>
  window?.title || loadSummary(conversationId).then(conversationDisplayTitle, () => null);

/** What the platform says, or else what the conversation's window remembers. */
export const findConversationMeta = async (
  conversationId: number,
  window: ChatWindow | undefined,
): Promise<ConversationMeta | null> => {
  try {
    const summary = await loadSummary(conversationId);
    return {
      title: window?.title || conversationDisplayTitle(summary),
      avatar: window?.avatar ?? summary.photoProfil,
      partenaireUtilisateurId: summary.partenaireUtilisateurId,
      partenaireVerified: summary.partenaireVerified,
    };
  } catch {
    if (!window) return null;
    const { title, avatar, partenaireUtilisateurId } = window;
    return { title, avatar, partenaireUtilisateurId, partenaireVerified: false };
  }
};
