import type { Message } from "../records/messages";
import type { OutgoingMessage } from "./createOutbox";

/** How a chat card loads and sends the messages of its conversation. */
export type ChatTransport = {
  /** Messages that aren't sent yet are kept by route: each knows its own repeats alone. */
  route: "messages" | "communications";
  canReply: boolean;
  /** Whether the card's title names the one person who writes back. By default the card's partner tells. */
  isDirect?: boolean;
  /** The maximum length of a message. */
  maxLength: number;
  /** The page of messages before the given id, or the newest page for null. */
  messages: (before: number | null) => Promise<Message[]>;
  /** Idempotent after a failure: the same message sent again is stored once. */
  send: (message: OutgoingMessage) => Promise<Message>;
};
