import { messagesInboxApi } from "../api/messagesInboxApi";
import { conversationDisplayTitle } from "../records/conversationDisplayTitle";
import type { ChatWindow } from "./chatWindows";

/** What a conversation is called, and who the other one is. */
export type ConversationMeta = {
  title: string;
  avatar: string | null;
  partenaireUtilisateurId: number | null;
  partenaireVerified: boolean;
};

/** The title of the conversation's window holds, as the person knows it; null when there is none to be had. */
export const findConversationTitle = async (conversationId: number, window: ChatWindow | undefined) =>
  window?.title || messagesInboxApi.conversationSummary(conversationId).then(conversationDisplayTitle, () => null);

/** What the platform says, or else what the conversation's window remembers. */
export const findConversationMeta = async (
  conversationId: number,
  window: ChatWindow | undefined,
): Promise<ConversationMeta | null> => {
  try {
    const summary = await messagesInboxApi.conversationSummary(conversationId);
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
