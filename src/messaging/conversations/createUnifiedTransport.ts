import { type CommunicationsScope, communicationsApi } from "../api/communicationsApi";
import type { ChatTransport } from "../chat/ChatTransport";
import type { UnifiedConversation } from "../records/communications";

/** The last unconfirmed send of each conversation, by its id. */
export type PendingSends = Map<number, { content: string; requestId: string }>;

/** A text sent again after a failure keeps its request id, so that the server stores it once. */
export const createUnifiedTransport = (
  scope: CommunicationsScope,
  {
    conversationId,
    canReply,
    assistant,
    espaceId,
  }: Pick<UnifiedConversation, "conversationId" | "canReply" | "assistant" | "espaceId">,
  pendingSends: PendingSends,
  onSent: () => void,
): ChatTransport => ({
  canReply,
  isDirect: espaceId === null,
  maxLength: assistant ? 2000 : 20_000,
  messages: (before) => communicationsApi.messages(scope, conversationId, before),
  send: async (content) => {
    const pending = pendingSends.get(conversationId);
    const requestId = pending?.content === content ? pending.requestId : crypto.randomUUID();
    pendingSends.set(conversationId, { content, requestId });
    const message = await communicationsApi.send(scope, conversationId, content, requestId);
    pendingSends.delete(conversationId);
    onSent();
    return message;
  },
});
