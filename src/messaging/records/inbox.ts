/*
 * Checks the unread counter and a page of conversations. A page is read in two steps: its paging
 * members first, with French messages of their own, then its items through the Messages parser.
 */
import * as v from "valibot";
import { answerParser, count, openObject } from "@/core/records/answers";
import { parseInternalConversations } from "./messages";

/**
 * A message set in the schema wins; otherwise the root is cut off, so `data.offset` is named
 * `offset`.
 */
const describeFault = (path: string, message: string) =>
  message || `${path.slice("data.".length)} doit être un entier positif ou nul.`;

export const parseUnreadCount = answerParser(
  openObject({ unreadCount: count }, "Le compteur Messages est invalide."),
  describeFault,
);

const parsePage = answerParser(
  openObject(
    {
      hasMore: v.boolean("hasMore doit être un booléen."),
      limit: v.pipe(count, v.minValue(1, "limit doit être strictement positif.")),
      items: v.unknown(),
      offset: count,
    },
    "La page de conversations est invalide.",
  ),
  describeFault,
);

/** A page of conversations; the next one starts at `offset + limit`. */
export const parseConversationPage = (data: unknown) => {
  const { items, ...page } = parsePage(data);
  // `items` becomes the root of this second check, so a fault in its first conversation is placed
  // at `data[0]`, without `items`.
  return { ...page, items: parseInternalConversations(items) };
};
