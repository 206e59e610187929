import { messagesClientErrorText } from "../api/messagesClientErrorText";
import type { ConversationMeta } from "../windows/conversationMeta";
import { AlertLines } from "./AlertLines";
import { ChatComposer } from "./ChatComposer";
import { ChatHeader } from "./ChatHeader";
import { ChatMessages } from "./ChatMessages";
import type { ChatTransport } from "./ChatTransport";
import type { LiveThread } from "./useThread";

type ChatPanelProps = {
  title: string;
  onClose: () => void;
  transport: ChatTransport;
  thread: LiveThread;
  /** The other participant, when known. */
  partner?: ConversationMeta;
  /** Failures to show beside that of the thread. */
  errors?: readonly unknown[];
};

export const ChatPanel = ({ title, onClose, transport, thread, partner, errors = [] }: ChatPanelProps) => (
  <>
    <ChatHeader title={title} partner={partner} onClose={onClose} />
    <AlertLines
      texts={[thread.error, ...errors].filter(Boolean).map(messagesClientErrorText)}
      onRetry={thread.error ? thread.reload : undefined}
      className="bg-danger-soft px-4 py-2"
    />
    <ChatMessages
      thread={thread}
      participant={{ name: title, avatar: partner?.avatar }}
      isDirect={transport.isDirect ?? Boolean(partner?.partenaireUtilisateurId)}
    />
    {transport.canReply ? (
      <ChatComposer transport={transport} thread={thread} />
    ) : (
      <p className="border-line border-t p-4 text-muted text-sm">
        Consultation du fil · les réponses sont assurées par l’assistant Médiathèques.
      </p>
    )}
  </>
);
