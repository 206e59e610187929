import { useMutation, useQuery } from "@tanstack/react-query";
import { useEffect, useMemo } from "react";
import { useAuth } from "@/core/session/contextAuthentification";
import { messagesApi } from "../api/messagesApi";
import { useMessagesContext } from "../windows/MessagesProvider";
import { ChatPanel } from "./ChatPanel";
import { createInternalTransport } from "./createInternalTransport";
import { useJoinedConversations } from "./useJoinedConversations";
import { useThread } from "./useThread";

type InternalChatProps = { conversationId: number; title: string; onClose: () => void };

/** A conversation between people of the platform, who see whether the other one is there. */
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
    <ChatPanel
      {...chat}
      conversationId={conversationId}
      transport={transport}
      thread={thread}
      partner={meta.data}
      problems={[meta.error, readError]}
    />
  );
};

const useConversationMeta = (conversationId: number) => {
  const { getConversationMeta } = useMessagesContext();
  return useQuery({
    queryKey: ["messages", "conversationMeta", conversationId],
    queryFn: async () => {
      const meta = await getConversationMeta(conversationId);
      if (!meta) throw new Error("Les informations de la conversation sont introuvables.");
      return meta;
    },
    retry: false,
  });
};

/** Tells the platform that the person has the end of the conversation in front of them. */
const useReadMark = (conversationId: number, lastMessageId: number | undefined) => {
  const { mutate, error } = useMutation({ mutationFn: () => messagesApi.markConversationRead(conversationId) });
  useEffect(() => {
    if (lastMessageId !== undefined) mutate();
  }, [lastMessageId, mutate]);
  return error;
};
