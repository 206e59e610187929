import { messagesClientErrorText } from "../api/messagesClientErrorText";
import type { ConversationMeta } from "../windows/conversationMeta";
import { AlertLines } from "./AlertLines";
import { ChatComposer } from "./ChatComposer";
import { ChatHeader } from "./ChatHeader";
import { ChatMessages } from "./ChatMessages";
import type { ChatTransport } from "./ChatTransport";
import { outboxOf } from "./outboxes";
import type { ShownThread } from "./useThread";

type ChatPanelProps = {
  conversationId: number;
  title: string;
  onClose: () => void;
  transport: ChatTransport;
  thread: ShownThread;
  /** The other one, when they are known. */
  partner?: ConversationMeta;
  /** What else failed, beside the messages. */
  problems?: readonly unknown[];
};

export const ChatPanel = ({
  conversationId,
  title,
  onClose,
  transport,
  thread,
  partner,
  problems = [],
}: ChatPanelProps) => {
  const outbox = outboxOf(conversationId);
  const send = () =>
    outbox.send(thread.lastMessageId ?? Number.POSITIVE_INFINITY, async (message) => {
      const sent = await transport.send(message);
      thread.add(sent);
      return sent;
    });
  return (
    <>
      <ChatHeader title={title} partner={partner} onClose={onClose} />
      <AlertLines
        texts={[thread.error, ...problems].filter(Boolean).map(messagesClientErrorText)}
        onRetry={thread.error ? thread.reload : undefined}
        className="bg-danger-soft px-4 py-2"
      />
      <ChatMessages thread={thread} outbox={outbox} participant={{ name: title, avatar: partner?.avatar }} />
      {transport.canReply ? (
        <ChatComposer outbox={outbox} maxLength={transport.maxLength} onSend={send} />
      ) : (
        <p className="border-line border-t p-4 text-muted text-sm">
          Consultation du fil · les réponses sont assurées par l’assistant Médiathèques.
        </p>
      )}
    </>
  );
};
