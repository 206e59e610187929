/*
 * Turns the conversations of a scope, and the shortcuts to those held in workspaces, into rows of
 * one common shape, so that a single list can show both. The arranging step then works on these
 * rows alone: it searches title, subtitle and last message, keeps the chosen channel and sorts a
 * new array, leaving the one it was given in its order.
 */
import { tenantUrl } from "@/core/navigation/hosts/tenantDomain";
import { searchRows } from "@/core/values/searchRows";
import type { CommunicationsScope } from "../api/communicationsApi";
import type { EspaceConversationShortcut, UnifiedConversation } from "../records/communications";
import { conversationPath } from "./conversationPath";
import type { MessagesFilters } from "./messagesFilters";

/** A row of the conversation list. */
export type UnifiedConversationEntry = {
  /**
   * Made of scope and id, as in "personal:1". A shortcut takes the "espace:" prefix, not its own
   * scope's name, and so has the same key as that conversation listed inside its workspace.
   */
  key: string;
  conversationId: number;
  title: string;
  subtitle: string;
  lastMessage: string | null;
  /**
   * May carry any UTC offset, so it has to be parsed before two of them are compared.
   */
  updatedAt: string;
  scope: CommunicationsScope | "espaceShortcut";
  channel: "brevantil" | "facebook";
  /**
   * A path on the current host for the scope's own conversations, a full URL for a shortcut, which
   * leads to another host.
   */
  href: string;
};

/**
 * The order of the checks matters: a Facebook conversation keeps that subtitle even if it is an
 * assistant's, and the scope only counts when neither applies. The subtitle is searched too, so
 * changing a wording changes what a search finds.
 */
const subtitleOf = ({ channel, assistant }: UnifiedConversation, scope: CommunicationsScope) => {
  if (channel === "facebook") return "Facebook Messenger";
  if (assistant) return "Brevantil · Médiathèques";
  return scope === "espace" ? "Brevantil · Professionnel" : "Brevantil · Personnel";
};

export const toUnifiedEntries = (
  conversations: readonly UnifiedConversation[],
  scope: CommunicationsScope,
): UnifiedConversationEntry[] =>
  conversations.map((conversation) => {
    const { conversationId, title, lastMessage, updatedAt, channel } = conversation;
    return {
      key: `${scope}:${conversationId}`,
      conversationId,
      title,
      subtitle: subtitleOf(conversation, scope),
      lastMessage,
      updatedAt,
      scope,
      channel: channel === "facebook" ? "facebook" : "brevantil",
      href: conversationPath(scope, conversationId),
    };
  });

/** They open on the host of their workspace. */
export const toShortcutEntries = (shortcuts: readonly EspaceConversationShortcut[]): UnifiedConversationEntry[] =>
  shortcuts.map(({ conversationId, title, nomEspace, sousDomaine, lastMessage, updatedAt }) => ({
    key: `espace:${conversationId}`,
    conversationId,
    title,
    subtitle: `Brevantil · ${nomEspace}`,
    lastMessage,
    updatedAt,
    scope: "espaceShortcut",
    channel: "brevantil",
    href: tenantUrl(sousDomaine, conversationPath("espace", conversationId)),
  }));

/** Filtered by channel and search, newest first. */
export const arrangeEntries = (
  entries: readonly UnifiedConversationEntry[],
  channel: MessagesFilters["channel"],
  search: string,
) =>
  searchRows(entries, search, ({ title, subtitle, lastMessage }) => [title, subtitle, lastMessage])
    .filter((entry) => channel === "all" || entry.channel === channel)
    .sort((one, other) => Date.parse(other.updatedAt) - Date.parse(one.updatedAt));
