import type { ChatTransport } from "../chat/ChatTransport";
import type { PendingSends } from "./createUnifiedTransport";

/** The unsent text of each conversation, by its id. */
export type Drafts = Map<number, string>;

export type Unsent = { pendingSends: PendingSends; drafts: Drafts };

/** Keeps what is typed in a conversation. A text on its way is no draft: who comes back would send it twice. */
export const withDraft = (
  transport: ChatTransport,
  conversationId: number,
  { pendingSends, drafts }: Unsent,
): ChatTransport => ({
  ...transport,
  draft: {
    read: () => drafts.get(conversationId) ?? "",
    keep: (text) => {
      drafts.set(conversationId, text);
      // The same words typed anew are another message.
      pendingSends.delete(conversationId);
    },
  },
  send: async (content) => {
    drafts.delete(conversationId);
    try {
      return await transport.send(content);
    } catch (error) {
      if (!drafts.get(conversationId)) drafts.set(conversationId, content);
      throw error;
    }
  },
});
