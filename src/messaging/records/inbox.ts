import { isPlainObject } from "@/core/records/checks";
import { parseInternalConversations } from "./messages";

const readCount = (record: Record<string, unknown>, name: string) => {
  const count = record[name];
  if (typeof count !== "number" || !Number.isSafeInteger(count) || count < 0)
    throw new Error(`${name} doit être un entier positif ou nul.`);
  return count;
};

export const parseUnreadCount = (data: unknown) => {
  if (!isPlainObject(data)) throw new Error("Le compteur Messages est invalide.");
  return { unreadCount: readCount(data, "unreadCount") };
};

/** A page of conversations; the next one starts at `offset + limit`. */
export const parseConversationPage = (data: unknown) => {
  if (!isPlainObject(data)) throw new Error("La page de conversations est invalide.");
  const { hasMore } = data;
  if (typeof hasMore !== "boolean") throw new Error("hasMore doit être un booléen.");
  const limit = readCount(data, "limit");
  if (limit === 0) throw new Error("limit doit être strictement positif.");
  return { hasMore, limit, items: parseInternalConversations(data.items), offset: readCount(data, "offset") };
};
