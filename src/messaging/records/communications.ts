import * as v from "valibot";
import { answerParser, filledText, filledTextOrNull, openObject } from "@/core/records/answers";
import { optionalId, recordId } from "@/core/records/inputs";
import { invalidMessages } from "./messages";

export const unifiedChannels = ["brevantil", "email", "facebook"] as const;
export type UnifiedChannel = (typeof unifiedChannels)[number];

/** An error names the field alone, or the kind of element that is no record. */
const describeFault = (path: string) => invalidMessages(path.replace(/^.*\.|s\[\d+\]$/g, ""));

/** A conversation that the person may see, whatever its channel. */
const unifiedConversationSchema = openObject({
  conversationId: recordId(),
  title: filledText,
  channel: v.picklist(unifiedChannels),
  espaceId: optionalId,
  /** Whether the media library's assistant answers in it. */
  assistant: v.boolean(),
  canReply: v.boolean(),
  lastMessage: filledTextOrNull,
  updatedAt: filledText,
});
export type UnifiedConversation = v.InferOutput<typeof unifiedConversationSchema>;
export const parseUnifiedConversation = answerParser(unifiedConversationSchema, describeFault, "conversation");
export const parseUnifiedConversations = answerParser(
  v.array(unifiedConversationSchema),
  describeFault,
  "conversations",
);

/** The conversation that a request has opened, or found open already. */
export const parseStartedConversation = answerParser(
  openObject({ conversationId: recordId() }),
  describeFault,
  "conversation",
);

/** A conversation that the person holds in a workspace, listed among their own. */
const espaceConversationShortcutSchema = openObject({
  conversationId: recordId(),
  espaceId: recordId(),
  nomEspace: filledText,
  sousDomaine: filledText,
  title: filledText,
  lastMessage: filledTextOrNull,
  updatedAt: filledText,
});
export type EspaceConversationShortcut = v.InferOutput<typeof espaceConversationShortcutSchema>;
export const parseEspaceConversationShortcuts = answerParser(
  v.array(espaceConversationShortcutSchema),
  describeFault,
  "espaceConversationShortcuts",
);

/** A pending or accepted contact invitation, sent or received. */
const invitationSchema = openObject({
  id: recordId(),
  /** The other user: the sender when the invitation is `incoming`. */
  utilisateurId: recordId(),
  nom: filledText,
  incoming: v.boolean(),
  status: v.picklist(["pending", "accepted"]),
});
export type CommunicationsInvitation = v.InferOutput<typeof invitationSchema>;
export const parseCommunicationsInvitations = answerParser(v.array(invitationSchema), describeFault, "invitations");

export const parseCommunicationsContacts = answerParser(
  v.array(openObject({ utilisateurId: recordId(), nom: filledText, verified: v.boolean() })),
  describeFault,
  "contacts",
);
