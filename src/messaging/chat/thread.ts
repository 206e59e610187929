import type { Message } from "../records/messages";

/** A conversation as far as it is loaded, the oldest message first. */
export type Thread = { messages: readonly Message[]; hasOlder: boolean };

export const emptyThread: Thread = { messages: [], hasOlder: false };

/** A long conversation comes in pages of this many messages; a shorter page is its first one. */
export const pageLength = 50;

/** All messages once, in their order; where both have one, the second list's holds. */
const merge = (messages: readonly Message[], others: readonly Message[]) =>
  [...new Map([...messages, ...others].map((message) => [message.messageId, message])).values()].sort(
    (one, other) => one.messageId - other.messageId,
  );

/** What arrived while the page was on its way stays: the page doesn't know it. */
export const addNewestPage = ({ messages, hasOlder }: Thread, page: readonly Message[]): Thread => {
  const [first, last] = [page[0], page.at(-1)];
  if (!first || !last) return { messages, hasOlder };
  const isFull = page.length === pageLength;
  const known = new Set(messages.map(({ messageId }) => messageId));
  // Between a full page and an older list that it doesn't reach, messages may be missing for good.
  const isApart = isFull && !page.some(({ messageId }) => known.has(messageId));
  const kept = isApart ? messages.filter(({ messageId }) => messageId > last.messageId) : messages;
  const reachesFurther = !kept[0] || kept[0].messageId > first.messageId;
  return { messages: merge(kept, page), hasOlder: reachesFurther ? isFull : hasOlder };
};

/** The page that stands before the given message, which must still be the first one when it arrives. */
export const addOlderPage = (thread: Thread, page: readonly Message[], firstId: number): Thread =>
  thread.messages[0]?.messageId === firstId
    ? { messages: merge(page, thread.messages), hasOlder: page.length === pageLength }
    : thread;

export const addMessage = ({ messages, hasOlder }: Thread, message: Message): Thread => ({
  messages: merge([message], messages),
  hasOlder,
});
