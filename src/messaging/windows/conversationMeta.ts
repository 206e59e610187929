import { conversationDisplayTitle } from "../records/conversationDisplayTitle";
import type { ChatWindow } from "./chatWindows";

/** A conversation's title and its other participant. */
export type ConversationMeta = {
  title: string;
  avatar: string | null;
  partenaireUtilisateurId: number | null;
  partenaireVerified: boolean;
};

/** The client is imported lazily, to keep it out of the sign-in bundle. */
const loadSummary = async (conversationId: number) => {
  const { messagesInboxApi } = await import("../api/messagesInboxApi");
  return messagesInboxApi.conversationSummary(conversationId);
};

/** The window's title, else the summary's; null when the summary fails. */
export const findConversationTitle = async (conversationId: number, window: ChatWindow | undefined) =>
  window?.title || loadSummary(conversationId).then(conversationDisplayTitle, () => null);

/** From the summary; from the window's own data when the summary fails. */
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
