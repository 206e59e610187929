import { useEffect, useRef } from "react";
import { useAuth } from "@/core/session/contextAuthentification";
import { useStore } from "@/core/session/createStore";
import { Button } from "@/ui/buttons/Button";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { ChatBalloon } from "./ChatBalloon";
import { ChatMessage, type Participant } from "./ChatMessage";
import { findArrived } from "./outbox";
import type { OpenOutbox } from "./outboxes";
import type { ShownThread } from "./useThread";

type ChatMessagesProps = { thread: ShownThread; outbox: OpenOutbox; participant: Participant };

export const ChatMessages = ({ thread, outbox, participant }: ChatMessagesProps) => {
  const { messages, lastMessageId } = thread;
  const utilisateurId = useAuth().utilisateur?.utilisateurId;
  const underway = useStore({ subscribe: outbox.subscribe, get: () => outbox.get().underway });
  const [next, ...later] = underway;
  const waiting = next && findArrived(messages, next, utilisateurId) ? later : underway;

  const scroller = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: whatever is new at the end is shown
  useEffect(() => void scroller.current?.scrollTo({ top: 0 }), [lastMessageId, waiting.length]);

  if (thread.isLoading)
    return (
      <div className="flex-1">
        <LoadingBubble label="Chargement des messages" />
      </div>
    );
  return (
    // Laid out from its end: it opens there, and stays where it is when older messages come in at its top.
    <div
      ref={scroller}
      className="flex min-h-0 flex-1 flex-col-reverse overflow-y-auto overscroll-contain [overflow-anchor:none] motion-safe:scroll-smooth"
    >
      <div role="log" aria-label="Messages" className="flex flex-col gap-1 px-4 pt-9 pb-4">
        {thread.hasOlder && (
          <Button look="quiet" className="mb-2 self-center" busy={thread.isLoadingOlder} onClick={thread.loadOlder}>
            Messages précédents
          </Button>
        )}
        {messages.map((message) => {
          const isOutgoing = message.kind === "facebookReply" || message.utilisateurId === utilisateurId;
          const isLast = message.messageId === lastMessageId;
          return (
            <ChatMessage
              key={message.messageId}
              message={message}
              isOutgoing={isOutgoing}
              author={isLast && !isOutgoing ? participant : undefined}
            />
          );
        })}
        {waiting.map(({ requestId, content }) => (
          <ChatBalloon key={requestId} isOutgoing>
            <span>{content}</span>
            {/* On a good network it has arrived before anybody could read this. */}
            <p className="text-sm opacity-80 transition-opacity delay-1000 starting:opacity-0">En attente du réseau…</p>
          </ChatBalloon>
        ))}
      </div>
    </div>
  );
};
