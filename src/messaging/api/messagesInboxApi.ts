/*
 * Reads the inbox of the signed-in user: the unread count, one conversation's summary, or a page
 * of conversations. Ids and page bounds are checked before a request is made, and each answer is
 * parsed before it's returned.
 */
import { read } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { parseConversationPage, parseUnreadCount } from "../records/inbox";
import { parseInternalConversation } from "../records/messages";
import { requirePositiveId } from "./requirePositiveId";

const { request } = utilisateurClient;

/**
 * Both ends are included. NaN, infinities and fractions fail the integer test, so what passes can
 * go into a URL without escaping.
 */
const isBetween = (value: number, lowest: number, highest: number) =>
  Number.isSafeInteger(value) && value >= lowest && value <= highest;

/** The user's inbox: unread count, summaries and pages of conversations. */
export const messagesInboxApi = Object.freeze({
  unreadCount: async () => parseUnreadCount(await request("/api/messages/unread-count", read)),
  conversationSummary: async (conversationId: number) => {
    const id = requirePositiveId("conversationId", conversationId);
    return parseInternalConversation(await request(`/api/messages/conversation-summary/${id}`, read));
  },
  // `offset` counts conversations, not pages: with a limit of 10, the third page is at offset 20.
  conversationPage: async (limit: number, offset: number) => {
    if (!isBetween(limit, 1, 50)) throw new Error("La limite de conversations doit être comprise entre 1 et 50.");
    if (!isBetween(offset, 0, Number.MAX_SAFE_INTEGER))
      throw new Error("L’offset des conversations doit être positif ou nul.");
    return parseConversationPage(
      await request(`/api/messages/conversations-page?limit=${limit}&offset=${offset}`, read),
    );
  },
});
