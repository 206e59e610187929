import { messagesApi } from "../api/messagesApi";
import type { ChatTransport } from "./ChatTransport";
import { findArrived } from "./outbox";

/** A conversation between people of the platform, written by the given one of them. */
export const createInternalTransport = (conversationId: number, utilisateurId: number | undefined): ChatTransport => {
  const messages = () => messagesApi.listConversationMessages(conversationId);
  return {
    canReply: true,
    maxLength: 20_000,
    messages,
    send: async (message) => {
      // The platform can't know here that a message is the same one: the conversation tells whether it has arrived.
      const arrived = message.isInDoubt && findArrived(await messages(), message, utilisateurId);
      return (
        arrived || messagesApi.sendConversationMessage({ conversationId, content: message.content, metadata: null })
      );
    },
  };
};
