import type { CommunicationsScope } from "../api/communicationsApi";

/** The page of the conversations, on the platform's own host or on that of a workspace. */
export const conversationsPaths: Record<CommunicationsScope, string> = {
  personal: "/comptes/messages/personal",
  espace: "/espace/messages/listes-messages",
};

export const conversationPath = (scope: CommunicationsScope, conversationId: number) =>
  scope === "espace" ? `/espace/messages/${conversationId}` : `${conversationsPaths.personal}/${conversationId}`;
