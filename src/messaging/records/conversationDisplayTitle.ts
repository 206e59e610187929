/*
 * Gives a conversation a name to show: its first non-empty title, else a fixed French word.
 */
import type { InternalConversation } from "./messages";

export const conversationDisplayTitle = ({
  displayTitle,
  title,
  isGroup,
}: Pick<InternalConversation, "displayTitle" | "title" | "isGroup">) =>
  displayTitle || title || (isGroup ? "Groupe" : "Conversation");
