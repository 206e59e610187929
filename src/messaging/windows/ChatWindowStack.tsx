/*
 * Splits the floating windows into one card and a column of bubbles, and completes the bubbles
 * with conversation summaries from the server. Socket events refresh those summaries, while clicks
 * go to the messages context, whose new window list leads to the next render. On a phone the
 * bubbles are left out, and their summary queries with them.
 */
import { useQueries, useQueryClient } from "@tanstack/react-query";
import { useState } from "react";
import { refreshQueries } from "@/core/api/queryClient";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { useUI } from "@/ui/theme/UIProvider";
import { messagesClientErrorText } from "../api/messagesClientErrorText";
import { messagesInboxApi } from "../api/messagesInboxApi";
import { ChatCard } from "../chat/ChatCard";
import { useJoinedConversations } from "../chat/useJoinedConversations";
import { parseMessageNewEvent, parseMessageNotifyEvent } from "../records/messages";
import { ChatBubble } from "./ChatBubble";
import type { ChatWindow } from "./chatWindows";
import { useMessagesContext } from "./MessagesProvider";

/**
 * Prefix of each summary's key: query keys match by prefix, so refreshing this one covers all
 * conversations.
 */
const summariesKey = ["messages", "conversationSummary"];

/** The first expanded window as a card, full screen on a phone; the others as bubbles beside it. */
export const ChatWindowStack = ({ chatWindows }: { chatWindows: readonly ChatWindow[] }) => {
  const { restoreChatWindow, closeChatWindow, dismissChatWindow } = useMessagesContext();
  const { isMobile } = useUI();
  // Takes all the windows, collapsed ones and those a phone doesn't show included.
  useJoinedConversations(chatWindows.map(({ conversationId }) => conversationId));

  const opened = chatWindows.find(({ collapsed }) => !collapsed);
  // Compares with the card's window, not with the collapsed flag, so further expanded windows
  // become bubbles too: with 5, 1 and 2 all expanded, 5 is the card and 1 and 2 are bubbles.
  const bubbles = isMobile ? [] : chatWindows.filter((window) => window !== opened);
  // The results keep the order of the bubbles, which is what lets the rendering below pair them by
  // index.
  const summaries = useQueries({
    queries: bubbles.map(({ conversationId }) => ({
      queryKey: [...summariesKey, conversationId],
      queryFn: () => messagesInboxApi.conversationSummary(conversationId),
    })),
  });
  const eventError = useFreshSummaries();
  // An invalid event hides a failed summary, and of several failed summaries only the first is
  // shown.
  const error = eventError ?? summaries.find((summary) => summary.error)?.error;

  // Closing the card doesn't add the conversation to the dismissed ids, unlike the cross on a
  // bubble.
  const card = opened && (
    <ChatCard conversationId={opened.conversationId} title={opened.title} onClose={closeChatWindow} />
  );
  if (isMobile)
    return (
      card && (
        <div data-covers-dock className="fixed inset-0 z-10 bg-surface pt-[env(safe-area-inset-top)]">
          {card}
        </div>
      )
    );
  return (
    <>
      <div className={`fixed bottom-5 z-8 flex flex-col items-end gap-3 ${card ? "right-103" : "right-5"}`}>
        {error && (
          <p role="alert" className="max-w-80 rounded-control bg-danger-soft px-3 py-2 text-danger text-sm">
            {messagesClientErrorText(error)}
          </p>
        )}
        {bubbles.map((window, index) => {
          // Undefined until the summary has loaded; the bubble then counts 0 unread and falls back
          // on the window's own avatar.
          const summary = summaries[index]?.data;
          return (
            <ChatBubble
              key={window.conversationId}
              {...window}
              avatar={window.avatar ?? summary?.photoProfil ?? null}
              unreadCount={summary?.unreadCount ?? 0}
              onRestore={restoreChatWindow}
              onDismiss={dismissChatWindow}
            />
          );
        })}
      </div>
      {card}
    </>
  );
};

/** Reloads the summaries when a message is written or read. Returns the error of the last event, if it was invalid. */
const useFreshSummaries = () => {
  const queryClient = useQueryClient();
  const { socket } = useSocketContext();
  const [error, setError] = useState<unknown>(null);

  // Clears the error as well, so the next valid event or a reconnection removes the alert.
  const refresh = () => {
    setError(null);
    refreshQueries(queryClient, summariesKey);
  };
  // Parsing serves only as a check: its result is dropped, since the summaries are loaded again
  // anyway. When it throws, they stay as they are and the error is kept for display.
  const refreshAfter = (parse: (payload: unknown) => unknown) => (payload: unknown) => {
    try {
      parse(payload);
      refresh();
    } catch (error) {
      setError(error);
    }
  };
  useSocketEvent(socket, "message:new", refreshAfter(parseMessageNewEvent));
  useSocketEvent(socket, "message:notify", refreshAfter(parseMessageNotifyEvent));
  // Messages may have arrived while the socket was down, so a connection refreshes too. These
  // events go through no parser.
  useSocketEvent(socket, ["message:read", "connect"], refresh);
  return error;
};
