import { useQueryClient } from "@tanstack/react-query";
import { useMemo } from "react";
import { Link } from "@/core/navigation/Link";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { type CommunicationsScope, communicationsApi } from "../api/communicationsApi";
import { ChatCard } from "../chat/ChatCard";
import type { ChatTransport } from "../chat/ChatTransport";
import type { UnifiedConversation } from "../records/communications";
import { conversationsPaths } from "./conversationPath";

type UnifiedConversationChatProps = { scope: CommunicationsScope; conversation: UnifiedConversation };

export const UnifiedConversationChat = ({ scope, conversation }: UnifiedConversationChatProps) => {
  const { conversationId, title, assistant, espaceId } = conversation;
  const router = useWorkspaceRouter();
  return (
    <>
      {scope === "personal" && assistant && espaceId !== null && (
        <Link
          href={`/comptes/espaces/${espaceId}`}
          className="border-line border-b px-4 py-2 font-semibold text-accent"
        >
          Accéder à ma médiathèque
        </Link>
      )}
      <div className="min-h-0 flex-1">
        <ChatCard
          inline
          conversationId={conversationId}
          title={title}
          transport={useUnifiedTransport(scope, conversation)}
          onClose={() => router.push(conversationsPaths[scope])}
        />
      </div>
    </>
  );
};

/** Made anew when the conversation has changed, so that its messages are loaded again. */
const useUnifiedTransport = (scope: CommunicationsScope, conversation: UnifiedConversation) => {
  const queryClient = useQueryClient();
  return useMemo((): ChatTransport => {
    const { conversationId, canReply, assistant } = conversation;
    return {
      canReply,
      maxLength: assistant ? 2000 : 20_000,
      messages: (before) => communicationsApi.messages(scope, conversationId, before),
      send: async ({ content, requestId }) => {
        const message = await communicationsApi.send(scope, conversationId, content, requestId);
        queryClient.invalidateQueries({ queryKey: ["communications"] });
        return message;
      },
    };
  }, [queryClient, scope, conversation]);
};
