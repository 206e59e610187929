import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { isPlainObject } from "@/core/records/checks";
import { ChatPanel } from "./ChatPanel";
import type { ChatTransport } from "./ChatTransport";
import { useThread } from "./useThread";

type UnifiedChatProps = { conversationId: number; title: string; onClose: () => void; transport: ChatTransport };

/** A conversation of any channel. */
export const UnifiedChat = ({ conversationId, transport, ...chat }: UnifiedChatProps) => {
  const { socket } = useSocketContext();
  const thread = useThread(conversationId, transport);
  useSocketEvent(socket, "communications:changed", (payload) => {
    if (isPlainObject(payload) && payload.conversationId === conversationId) thread.reload();
  });
  return <ChatPanel {...chat} conversationId={conversationId} transport={transport} thread={thread} />;
};
