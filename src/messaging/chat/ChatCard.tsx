import { useMessagesContext } from "../windows/MessagesProvider";
import { ChatFrame } from "./ChatFrame";
import { ChatPanel } from "./ChatPanel";
import type { ChatTransport } from "./ChatTransport";
import { InternalChat } from "./InternalChat";
import { useConversationMeta } from "./useConversationMeta";
import { useThread } from "./useThread";

type ChatCardProps = {
  conversationId: number;
  title: string;
  /** By default the close button minimises the conversation's window. */
  onClose?: (conversationId: number) => void;
  /** Fills its parent instead of floating over the page. */
  inline?: boolean;
  /** Without it, the card uses the routes of the internal conversations. */
  transport?: ChatTransport;
};

/** One conversation: its header, its messages and the field to reply. */
export const ChatCard = ({ conversationId, title, onClose, inline = false, transport }: ChatCardProps) => {
  const { minimizeChatWindow } = useMessagesContext();
  const chat = { conversationId, title, onClose: () => (onClose ?? minimizeChatWindow)(conversationId) };
  return (
    <ChatFrame key={conversationId} title={title} isInline={inline} onBack={() => minimizeChatWindow(conversationId)}>
      {transport ? <TransportChat {...chat} transport={transport} /> : <InternalChat {...chat} />}
    </ChatFrame>
  );
};

type TransportChatProps = { conversationId: number; title: string; onClose: () => void; transport: ChatTransport };

/** Without its partner, whose photo may fail to load, the conversation goes on under its title. */
const TransportChat = ({ conversationId, ...chat }: TransportChatProps) => {
  const thread = useThread(conversationId, chat.transport);
  const { data: partner } = useConversationMeta(chat.transport.isDirect ? conversationId : null);
  return <ChatPanel {...chat} thread={thread} partner={partner} />;
};
