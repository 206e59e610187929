import { useMutation, useQuery, useQueryClient } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { ApiNetworkError } from "@/core/records/apiErrors";
import { type Message, parseMessageNewEvent, parseMessageNotifyEvent } from "../records/messages";
import type { ChatTransport } from "./ChatTransport";
import { addMessage, addNewestPage, addOlderPage, emptyThread, type Thread } from "./thread";

/** The messages of a conversation, kept up to date while it shows. */
export const useThread = (conversationId: number, transport: ChatTransport) => {
  const queryClient = useQueryClient();
  const { socket } = useSocketContext();
  const [eventError, setEventError] = useState<unknown>(null);

  const queryKey = ["messages", "thread", conversationId];
  const change = (rule: (thread: Thread) => Thread) =>
    queryClient.setQueryData<Thread>(queryKey, (thread = emptyThread) => rule(thread));

  const loadNewest = async () => {
    try {
      const page = await transport.messages(null);
      return addNewestPage(queryClient.getQueryData<Thread>(queryKey) ?? emptyThread, page);
    } catch (error) {
      // Whoever may no longer read a conversation doesn't keep it on the screen.
      if (!(error instanceof ApiNetworkError)) change(() => emptyThread);
      throw error;
    }
  };
  const newest = useQuery({ queryKey, queryFn: loadNewest, retry: false, structuralSharing: false });
  const { refetch } = newest;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another transport may see more, or less
  useEffect(() => void refetch({ cancelRefetch: false }), [transport, refetch]);

  const older = useMutation({
    mutationFn: (firstId: number) => transport.messages(firstId),
    onSuccess: (page, firstId) => change((thread) => addOlderPage(thread, page, firstId)),
  });

  const reload = () => {
    setEventError(null);
    if (older.isError) older.reset();
    return refetch();
  };
  const receive = (parse: (payload: unknown) => { message: Message }) => (payload: unknown) => {
    try {
      const { message } = parse(payload);
      if (message.conversationId === conversationId) change((thread) => addMessage(thread, message));
    } catch (error) {
      setEventError(error);
    }
  };
  useSocketEvent(socket, "connect", reload);
  useSocketEvent(socket, "mediathequeReaderChanged", reload);
  useSocketEvent(socket, "message:new", receive(parseMessageNewEvent));
  useSocketEvent(socket, "message:notify", receive(parseMessageNotifyEvent));

  const { messages, hasOlder } = newest.data ?? emptyThread;
  const firstId = messages[0]?.messageId;
  return {
    messages,
    /** 0 for a conversation without messages; undefined as long as it isn't loaded. */
    lastMessageId: newest.data && (messages.at(-1)?.messageId ?? 0),
    isLoading: newest.isPending,
    error: newest.error ?? older.error ?? eventError,
    reload,
    add: (message: Message) => change((thread) => addMessage(thread, message)),
    hasOlder,
    isLoadingOlder: older.isPending,
    loadOlder: () => firstId !== undefined && older.mutate(firstId),
  };
};
export type ShownThread = ReturnType<typeof useThread>;
