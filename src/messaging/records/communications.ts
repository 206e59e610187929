import {
  listOf,
  oneOf,
  readBoolean,
  readMembers,
  readNonEmptyString,
  readNullablePositiveInteger,
  readPositiveInteger,
} from "@/core/records/checks";
import { contractReader, readNullableText } from "./contract";

export const unifiedChannels = ["brevantil", "email", "facebook"] as const;
export type UnifiedChannel = (typeof unifiedChannels)[number];

/** An error names the field alone, without its record's path. */
const communicationsReader = contractReader(
  (path) => `La donnée Messages ${path.replace(/^.*\./, "")} ne respecte pas le contrat API.`,
);

/** A conversation that the person may see, whatever its channel. */
const readUnifiedConversation = (value: unknown) =>
  readMembers(value, "conversation", {
    conversationId: readPositiveInteger,
    title: readNonEmptyString,
    channel: oneOf(unifiedChannels),
    espaceId: readNullablePositiveInteger,
    /** Whether the media library's assistant answers in it. */
    assistant: readBoolean,
    canReply: readBoolean,
    lastMessage: readNullableText,
    updatedAt: readNonEmptyString,
  });
export type UnifiedConversation = ReturnType<typeof readUnifiedConversation>;
export const parseUnifiedConversation = communicationsReader(readUnifiedConversation);
export const parseUnifiedConversations = communicationsReader(listOf(readUnifiedConversation), "conversations");

/** The conversation that a request has opened, or found open already. */
export const parseStartedConversation = communicationsReader(
  (value, path) => readMembers(value, path, { conversationId: readPositiveInteger }),
  "conversation",
);

/** A conversation that the person holds in a workspace, listed among their own. */
const readEspaceConversationShortcut = (value: unknown) =>
  readMembers(value, "espaceConversationShortcut", {
    conversationId: readPositiveInteger,
    espaceId: readPositiveInteger,
    nomEspace: readNonEmptyString,
    sousDomaine: readNonEmptyString,
    title: readNonEmptyString,
    lastMessage: readNullableText,
    updatedAt: readNonEmptyString,
  });
export type EspaceConversationShortcut = ReturnType<typeof readEspaceConversationShortcut>;
export const parseEspaceConversationShortcuts = communicationsReader(
  listOf(readEspaceConversationShortcut),
  "espaceConversationShortcuts",
);

/** A pending or accepted contact invitation, sent or received. */
const readCommunicationsInvitation = (value: unknown) =>
  readMembers(value, "invitation", {
    id: readPositiveInteger,
    /** The other user: the sender when the invitation is `incoming`. */
    utilisateurId: readPositiveInteger,
    nom: readNonEmptyString,
    incoming: readBoolean,
    status: oneOf(["pending", "accepted"]),
  });
export type CommunicationsInvitation = ReturnType<typeof readCommunicationsInvitation>;
export const parseCommunicationsInvitations = communicationsReader(listOf(readCommunicationsInvitation), "invitations");

const readCommunicationsContact = (value: unknown) =>
  readMembers(value, "contact", { utilisateurId: readPositiveInteger, nom: readNonEmptyString, verified: readBoolean });
export const parseCommunicationsContacts = communicationsReader(listOf(readCommunicationsContact), "contacts");
