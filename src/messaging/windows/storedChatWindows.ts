/*
 * Saves a user's windows, dismissed ids and the owner's id under three keys, and reads them back
 * with tolerance. Reading checks the owner first, then rebuilds each window field by field, so
 * damaged data costs a default value or a dropped entry instead of an error.
 */
import { readPreference, writePreference } from "@/core/shell/preferences";
import { bareWindow, type ChatWindow, type ChatWindows, parsePositiveId } from "./chatWindows";

const keys = { chatWindows: "messages:chatWindows", dismissed: "messages:dismissed", owner: "messages:owner" };

const read = (key: string): unknown => {
  try {
    // An absent key is parsed as the text “null”, so it gives null just as broken JSON does.
    return JSON.parse(readPreference(key) ?? "null");
  } catch {
    return null;
  }
};

const readList = (key: string): unknown[] => {
  const stored = read(key);
  return Array.isArray(stored) ? stored : [];
};

/**
 * Returns a list of one or none, so that flatMap drops entries without a valid id. Object() turns
 * a stored null into an empty object, which can be destructured.
 */
const parseChatWindow = (stored: unknown): ChatWindow[] => {
  const { conversationId, title, avatar, partenaireUtilisateurId, collapsed } = Object(stored);
  const id = parsePositiveId(conversationId);
  if (id === null) return [];
  return [
    {
      conversationId: id,
      title: typeof title === "string" ? title : bareWindow(id).title,
      avatar: typeof avatar === "string" ? avatar : null,
      partenaireUtilisateurId: parsePositiveId(partenaireUtilisateurId),
      collapsed: collapsed === true,
    },
  ];
};

/** The stored windows, unless they belong to another account. */
export const readChatWindows = (utilisateurId: number): ChatWindows => {
  const ownerId = read(keys.owner);
  // An absent owner doesn't block the reading.
  if (ownerId !== null && ownerId !== utilisateurId) return { chatWindows: [], dismissed: [] };
  return {
    chatWindows: readList(keys.chatWindows).flatMap(parseChatWindow),
    dismissed: readList(keys.dismissed).map(Number).filter(Boolean),
  };
};

/**
 * The keys don't contain the user's id, so saving for one account overwrites what another left.
 */
export const writeChatWindows = (utilisateurId: number, { chatWindows, dismissed }: ChatWindows) => {
  writePreference(keys.chatWindows, JSON.stringify(chatWindows));
  writePreference(keys.dismissed, JSON.stringify(dismissed));
  writePreference(keys.owner, JSON.stringify(utilisateurId));
};
