import type { CommunicationsScope } from "../api/communicationsApi";

/** The path of each scope's conversation list. */
export const conversationsPaths: Record<CommunicationsScope, string> = {
  personal: "/comptes/messages/personal",
  espace: "/espace/messages/listes-messages",
};

export const conversationPath = (scope: CommunicationsScope, conversationId: number) =>
  scope === "espace" ? `/espace/messages/${conversationId}` : `${conversationsPaths.personal}/${conversationId}`;
