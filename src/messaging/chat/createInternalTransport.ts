import { messagesApi } from "../api/messagesApi";
import type { Message } from "../records/messages";
import type { ChatTransport } from "./ChatTransport";
import { findArrived } from "./outbox";
import { pageLength } from "./thread";

/** A conversation between people of the platform, written by the given one of them. */
export const createInternalTransport = (conversationId: number, utilisateurId: number | undefined): ChatTransport => {
  // The platform always gives it whole, which would be too much to draw.
  let whole: Message[] | null = null;
  const load = async () => {
    whole = await messagesApi.listConversationMessages(conversationId);
    return whole;
  };
  return {
    canReply: true,
    maxLength: 20_000,
    messages: async (before) => {
      if (before === null) return (await load()).slice(-pageLength);
      return (whole ?? (await load())).filter(({ messageId }) => messageId < before).slice(-pageLength);
    },
    send: async (message) => {
      // The platform can't know here that a message is the same one: the conversation tells whether it has arrived.
      const arrived = message.isInDoubt && findArrived(await load(), message, utilisateurId);
      return (
        arrived || messagesApi.sendConversationMessage({ conversationId, content: message.content, metadata: null })
      );
    },
  };
};
