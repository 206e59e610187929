import type { Message } from "../records/messages";
import type { SendMessage } from "./outboxes";

/** How the messages of a conversation come and go. */
export type ChatTransport = {
  canReply: boolean;
  /** The most characters that a message may have. */
  maxLength: number;
  /** The messages before the given one, or the newest for null. */
  messages: (before: number | null) => Promise<Message[]>;
  send: SendMessage;
};
