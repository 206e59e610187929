import type { Message } from "../records/messages";

/** A message on its way to the platform. */
export type OutgoingMessage = {
  content: string;
  /** The same at each attempt, so that the platform keeps the message once. */
  requestId: string;
  /** The last message of the conversation before this one; infinity when it isn't known. */
  after: number;
  /** Whether it may have arrived already, in an attempt whose answer was lost. */
  isInDoubt: boolean;
};

/** What a person has written in a conversation and the platform hasn't confirmed. */
export type Outbox = {
  /** In the field, not sent yet. */
  text: string;
  /** The oldest first; they leave one after the other. */
  underway: readonly OutgoingMessage[];
  /** The last one that the platform didn't take. Its text is in the field again. */
  refused: { message: OutgoingMessage; reason: string } | null;
};

export const emptyOutbox: Outbox = { text: "", underway: [], refused: null };

/** Sends what is in the field. The text of a refused message, sent again as it was, is still that message. */
export const post = (outbox: Outbox, after: number): Outbox => {
  const content = outbox.text.trim();
  if (!content) return outbox;
  const refused = outbox.refused?.message;
  const message =
    refused?.content === content ? refused : { content, requestId: crypto.randomUUID(), after, isInDoubt: false };
  return { text: "", underway: [...outbox.underway, message], refused: null };
};

/** After an attempt without an answer. */
export const doubtFirst = (outbox: Outbox): Outbox => {
  const [first, ...others] = outbox.underway;
  return first ? { ...outbox, underway: [{ ...first, isInDoubt: true }, ...others] } : outbox;
};

export const confirmFirst = (outbox: Outbox, { messageId }: Pick<Message, "messageId">): Outbox => ({
  ...outbox,
  underway: outbox.underway.slice(1).map((message) => ({ ...message, after: messageId })),
});

/** Puts the text back in the field, before what was typed since. */
export const giveBackFirst = (outbox: Outbox, reason: string): Outbox => {
  const [first, ...others] = doubtFirst(outbox).underway;
  if (!first) return outbox;
  const text = outbox.text ? `${first.content}\n${outbox.text}` : first.content;
  return { text, underway: others, refused: { message: first, reason } };
};

/** The message of the conversation that is the outgoing one, once it has arrived. */
export const findArrived = (
  messages: readonly Message[],
  { content, after }: Pick<OutgoingMessage, "content" | "after">,
  utilisateurId: number | undefined,
) =>
  messages.find(
    (message) => message.messageId > after && message.utilisateurId === utilisateurId && message.content === content,
  );
