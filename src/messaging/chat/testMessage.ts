/*
 * Builds complete messages for tests, from an id and the fields that matter to the test. By
 * default they belong to conversation 7 and are written by user 2, so a test that acts as user 1
 * must set the author of its own messages.
 */
import type { Message } from "../records/messages";

/** An internal message, for tests. */
export const messageOf = (messageId: number, changes: Partial<Message> = {}): Message => ({
  messageId,
  conversationId: 7,
  utilisateurId: 2,
  kind: "internal",
  content: `Message ${messageId}`,
  contentType: "text",
  externalEmail: null,
  externalDisplayName: null,
  externalMessageId: null,
  deliveryStatus: null,
  attachments: [],
  metadata: null,
  dateCreation: "2026-01-05T08:00:00Z",
  dateModification: null,
  ...changes,
});

/**
 * Both ends are included: 1 and 120 give 120 messages.
 */
export const messagesFrom = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => messageOf(first + index));
