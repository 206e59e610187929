/*
 * Keeps a conversation's messages in one query cache entry, fed from several sides: the newest
 * page, older pages on demand, socket events and messages the caller adds. Each of them goes
 * through the functions of the thread module, which sort by id and drop duplicates. Loads read the
 * cache again once their answer is there, so that messages received meanwhile aren't lost. Refs
 * remember which transport filled the thread and whether a load was put off while the tab was
 * hidden.
 */
import { useQueryClient } from "@tanstack/react-query";
import { useEffect, useEffectEvent, useId, useRef, useState } from "react";
import { refreshQueries } from "@/core/api/queryClient";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { ApiNetworkError } from "@/core/records/apiErrors";
import { onPageReturn } from "@/core/session/onPageReturn";
import { isPlainObject } from "@/core/values/isPlainObject";
import { useAction } from "@/ui/data/useAction";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { messagesClientFailure } from "../api/messagesClientErrorText";
import { type Message, parseMessageNewEvent, parseMessageNotifyEvent } from "../records/messages";
import type { ChatTransport } from "./ChatTransport";
import { addMessage, addNewestPage, addOlderPage, emptyThread, receivedSince, type Thread } from "./thread";

/** The live messages of a conversation. The first load of each transport replaces them; later loads are merged. */
export const useThread = (conversationId: number, transport: ChatTransport) => {
  const queryClient = useQueryClient();
  const { socket } = useSocketContext();
  const [eventError, setEventError] = useState<unknown>(null);

  // One cache entry for each mounted card: a reopened thread starts empty.
  const queryKey = ["messages", "thread", conversationId, useId()];
  const cached = () => queryClient.getQueryData<Thread>(queryKey) ?? emptyThread;
  const update = (thread: Thread) => queryClient.setQueryData(queryKey, thread);
  const add = (message: Message) => update(addMessage(cached(), message));

  // Set only once a page has arrived. While it is null, even a hidden tab loads, so the thread
  // doesn't stay empty.
  const loadedWith = useRef<ChatTransport | null>(null);
  const isDue = useRef(false);
  const loadNewest = async () => {
    // Loading tells the platform that the person has read all of it, which nobody does in a hidden tab.
    isDue.current = document.hidden && loadedWith.current !== null;
    // Ends the refresh with the thread unchanged; the return to the page makes up for it.
    if (isDue.current) return cached();
    // A snapshot taken before the request. If it held ids 1 to 3 and 4 came in live during the
    // load, only 4 is kept and merged with the new page.
    const outdated = loadedWith.current === transport ? null : cached();
    try {
      const page = await transport.messages(null);
      loadedWith.current = transport;
      return addNewestPage(outdated ? receivedSince(outdated, cached()) : cached(), page);
    } catch (error) {
      // A refusal may mean that access was withdrawn.
      if (!(error instanceof ApiNetworkError)) update(emptyThread);
      // Thrown again so that the query reports the error, whether or not the thread was emptied.
      throw error;
    }
  };
  const newest = useLiveQuery(queryKey, loadNewest, { refreshOn: ["connect", "mediathequeReaderChanged"] });
  const older = useAction(transport.messages, {
    failure: messagesClientFailure,
    inlineError: true,
    // `firstId` is the oldest message when the load began. If the thread starts elsewhere by now,
    // the page is dropped rather than joined to the wrong place.
    onSuccess: (page, firstId) => update(addOlderPage(cached(), page, firstId)),
  });

  // The errors of socket events and older pages live outside the query, so a refresh alone would
  // leave them on screen.
  const reload = () => {
    setEventError(null);
    older.clearError();
    return refreshQueries(queryClient, queryKey);
  };
  // An effect event sees the current `reload`, though the effect below subscribes only once.
  const onReturn = useEffectEvent(() => isDue.current && reload());
  useEffect(() => onPageReturn(() => onReturn()), []);

  const [firstTransport] = useState(transport);
  const onTransportChange = useEffectEvent(reload);
  useEffect(() => {
    if (transport !== firstTransport) onTransportChange();
  }, [transport, firstTransport]);

  // A payload that can't be parsed becomes an error of the thread instead of an exception in the
  // socket's handler. Messages of other conversations are ignored.
  const receive = (parse: (payload: unknown) => { message: Message }) => (payload: unknown) => {
    try {
      const { message } = parse(payload);
      if (message.conversationId === conversationId) add(message);
    } catch (error) {
      setEventError(error);
    }
  };
  // A message that comes through both events appears once, as the merge goes by id.
  useSocketEvent(socket, "message:new", receive(parseMessageNewEvent));
  useSocketEvent(socket, "message:notify", receive(parseMessageNotifyEvent));
  useSocketEvent(socket, "communications:changed", (payload) => {
    if (isPlainObject(payload) && payload.conversationId === conversationId) reload();
  });

  const { messages, hasOlder } = newest.data ?? emptyThread;
  return {
    conversationId,
    messages,
    lastMessageId: messages.at(-1)?.messageId,
    isLoading: newest.isLoading,
    error: newest.error ?? older.error ?? eventError,
    reload,
    add,
    hasOlder,
    isLoadingOlder: older.isPending,
    // The oldest loaded id serves as the limit of the page and as the check in `addOlderPage`. An
    // empty thread has no such id, and loads nothing.
    loadOlder: () => messages[0] && older.run(messages[0].messageId),
  };
};
export type LiveThread = ReturnType<typeof useThread>;
