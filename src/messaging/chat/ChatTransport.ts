import type { Message } from "../records/messages";

/** How a chat card loads and sends the messages of its conversation. */
export type ChatTransport = {
  canReply: boolean;
  /** Whether the card's title names the one person who writes back. By default the card's partner tells. */
  isDirect?: boolean;
  /** The maximum length of a message. */
  maxLength: number;
  /** The page of messages before the given id, or the newest page for null. */
  messages: (before: number | null) => Promise<Message[]>;
  /** Keeps what is typed until it is sent, for who looks at another conversation and comes back. */
  draft?: { read: () => string; keep: (text: string) => void };
  /** Idempotent after a failure: sending the same text again never stores it twice. */
  send: (content: string) => Promise<Message>;
};
