import { type CommunicationsScope, communicationsApi } from "../api/communicationsApi";
import type { ChatTransport } from "../chat/ChatTransport";
import type { UnifiedConversation } from "../records/communications";

export const createUnifiedTransport = (
  scope: CommunicationsScope,
  {
    conversationId,
    canReply,
    assistant,
    espaceId,
  }: Pick<UnifiedConversation, "conversationId" | "canReply" | "assistant" | "espaceId">,
  onSent: () => void,
): ChatTransport => ({
  route: "communications",
  canReply,
  isDirect: espaceId === null,
  maxLength: assistant ? 2000 : 20_000,
  messages: (before) => communicationsApi.messages(scope, conversationId, before),
  send: async ({ content, requestId }) => {
    const message = await communicationsApi.send(scope, conversationId, content, requestId);
    onSent();
    return message;
  },
});
