import type { Message } from "../records/messages";

/** The loaded messages of a conversation, oldest first. */
export type Thread = { messages: readonly Message[]; hasOlder: boolean };

export const emptyThread: Thread = { messages: [], hasOlder: false };

/** A full page means that older messages may exist. */
export const pageLength = 50;

/** Sorted by id, without duplicates; the second list wins. */
const merge = (messages: readonly Message[], others: readonly Message[]) =>
  [...new Map([...messages, ...others].map((message) => [message.messageId, message])).values()].sort(
    (one, other) => one.messageId - other.messageId,
  );

/** What a load with reset keeps: the messages received live since it started, which its answer may lack. */
export const receivedSince = (before: Thread, { messages }: Thread): Thread => {
  const knownIds = new Set(before.messages.map(({ messageId }) => messageId));
  return { messages: messages.filter(({ messageId }) => !knownIds.has(messageId)), hasOlder: false };
};

/** Merges the newest page into the thread. */
export const addNewestPage = ({ messages, hasOlder }: Thread, page: readonly Message[]): Thread => {
  const [first, last] = [page[0], page.at(-1)];
  if (!first || !last) return { messages, hasOlder };
  const isFull = page.length === pageLength;
  const known = new Set(messages.map(({ messageId }) => messageId));
  // A full page that doesn't overlap the thread replaces it: nothing would ever fill the gap between them.
  const leavesGap = isFull && !page.some(({ messageId }) => known.has(messageId));
  const kept = leavesGap ? messages.filter(({ messageId }) => messageId > last.messageId) : messages;
  const reachesFurther = !kept[0] || kept[0].messageId > first.messageId;
  return { messages: merge(kept, page), hasOlder: reachesFurther ? isFull : hasOlder };
};

/** Prepends the page loaded before `firstId`, unless the thread was replaced in the meantime. */
export const addOlderPage = (thread: Thread, page: readonly Message[], firstId: number | null): Thread =>
  thread.messages[0]?.messageId === firstId
    ? { messages: merge(page, thread.messages), hasOlder: page.length === pageLength }
    : thread;

export const addMessage = ({ messages, hasOlder }: Thread, message: Message): Thread => ({
  messages: merge([message], messages),
  hasOlder,
});
