import { useMessagesContext } from "../windows/MessagesProvider";
import { ChatFrame } from "./ChatFrame";
import type { ChatTransport } from "./ChatTransport";
import { InternalChat } from "./InternalChat";
import { UnifiedChat } from "./UnifiedChat";

type ChatCardProps = {
  conversationId: number;
  title: string;
  /** Without it, the close button makes the conversation's window a bubble. */
  onClose?: (conversationId: number) => void;
  /** In the page, in all the room that it is given, instead of over it. */
  inline?: boolean;
  /** How the messages come and go; without it, the conversation is one between people of the platform. */
  transport?: ChatTransport;
};

/** One conversation: who takes part, what was said, and a field to answer. */
export const ChatCard = ({ conversationId, title, onClose, inline = false, transport }: ChatCardProps) => {
  const { minimizeChatWindow } = useMessagesContext();
  const chat = { conversationId, title, onClose: () => (onClose ?? minimizeChatWindow)(conversationId) };
  return (
    <ChatFrame title={title} isInline={inline} onClose={chat.onClose}>
      {transport ? <UnifiedChat {...chat} transport={transport} /> : <InternalChat {...chat} />}
    </ChatFrame>
  );
};
