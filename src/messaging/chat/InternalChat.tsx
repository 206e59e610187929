import { useEffect, useEffectEvent, useMemo } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { useAuth } from "@/core/session/contextAuthentification";
import { useAction } from "@/ui/data/useAction";
import { messagesApi } from "../api/messagesApi";
import { messagesClientErrorText } from "../api/messagesClientErrorText";
import { ChatPanel } from "./ChatPanel";
import { createInternalTransport } from "./createInternalTransport";
import { useConversationMeta } from "./useConversationMeta";
import { useJoinedConversations } from "./useJoinedConversations";
import { useThread } from "./useThread";

type InternalChatProps = { conversationId: number; title: string; onClose: () => void };

/** A conversation between users of the platform, with the partner's presence and a read mark. */
export const InternalChat = ({ conversationId, ...chat }: InternalChatProps) => {
  const utilisateurId = useAuth().utilisateur?.utilisateurId;
  const transport = useMemo(
    () => createInternalTransport(conversationId, utilisateurId),
    [conversationId, utilisateurId],
  );
  useJoinedConversations([conversationId]);
  const thread = useThread(conversationId, transport);
  const meta = useConversationMeta(conversationId);
  const readError = useReadMark(conversationId, thread.lastMessageId);
  return (
    <ChatPanel {...chat} transport={transport} thread={thread} partner={meta.data} errors={[meta.error, readError]} />
  );
};

/** Marks the conversation read each time a new last message shows. Returns the error of the last attempt. */
const useReadMark = (conversationId: number, lastMessageId: number | undefined) => {
  const { socket } = useSocketContext();
  const markRead = useAction((_messageId: number) => messagesApi.markConversationRead(conversationId), {
    keyOf: (messageId) => messageId,
    failure: messagesClientErrorText,
    inlineError: true,
  });
  const onNewMessage = useEffectEvent(markRead.run);
  useEffect(() => {
    if (lastMessageId) onNewMessage(lastMessageId);
  }, [lastMessageId]);
  useSocketEvent(socket, "connect", () => lastMessageId && markRead.run(lastMessageId));
  return markRead.error;
};
