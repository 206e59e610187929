/*
 * Defines the shapes of messages, conversations between people, contacts and contact requests, and
 * the parsers that admit them from API answers and socket events. The value lists feed the
 * schemas, the exported types are inferred from them, and `answerParser` turns a schema into a
 * function that returns the checked value or throws with the wording of `invalidMessages`.
 * `exactObject` refuses unknown keys, so a member added to an answer must be added here as well.
 * Tickets reuse the message preview, and the inbox page reuses the conversation list parser.
 */
import * as v from "valibot";
import { answerParser, count, exactObject, filledText, filledTextOrNull } from "@/core/records/answers";
import { optionalId, recordId } from "@/core/records/inputs";
import { jsonObject } from "@/core/records/json";

/**
 * Shared by full messages and previews. A kind outside the list, such as `note`, refuses the
 * message at `data.kind`.
 */
export const messageKinds = [
  "internal",
  "emailInbound",
  "emailReply",
  "internalNote",
  "assistant",
  "facebookInbound",
  "facebookReply",
] as const;
export const messageContentTypes = ["text", "html"] as const;
/**
 * A full message also accepts null in place of one of these, while a preview has no such member.
 */
export const deliveryStatuses = ["received", "queued", "sent", "failed"] as const;
export const contactRequestStatuses = ["pending", "accepted", "rejected", "cancelled", "expired"] as const;

export type ContactRequestStatus = (typeof contactRequestStatuses)[number];

/**
 * Macros and tickets use this wording too. It is the same text as in `messagesReader`, so the two
 * have to change together.
 */
export const invalidMessages = (path: string) => `La donnée Messages ${path} ne respecte pas le contrat API.`;

/**
 * `content` is a plain string because a message may have an empty body; `filledText` here would
 * refuse it, and with it the whole list it came in.
 */
const contentEntries = {
  utilisateurId: optionalId,
  kind: v.picklist(messageKinds),
  content: v.string(),
  contentType: v.picklist(messageContentTypes),
};

/** The last message of a conversation, as a list shows it. */
export const messagePreviewSchema = exactObject({
  messageId: recordId(),
  ...contentEntries,
  dateCreation: filledText,
});

/**
 * An optional text is null when there is none, not an empty string: `externalEmail` fails on `""`,
 * though a single space passes. `metadata` takes null or a JSON object, and an array there is
 * refused.
 */
const messageSchema = exactObject({
  messageId: recordId(),
  conversationId: recordId(),
  ...contentEntries,
  externalEmail: filledTextOrNull,
  externalDisplayName: filledTextOrNull,
  externalMessageId: filledTextOrNull,
  deliveryStatus: v.nullable(v.picklist(deliveryStatuses)),
  attachments: v.array(
    exactObject({
      attachmentId: recordId(),
      messageId: recordId(),
      fileName: filledText,
      mimeType: filledText,
      size: count,
      disposition: filledTextOrNull,
      cid: filledTextOrNull,
      downloadPath: filledText,
    }),
  ),
  metadata: v.nullable(jsonObject),
  dateCreation: filledText,
  dateModification: filledTextOrNull,
});
export type Message = v.InferOutput<typeof messageSchema>;
/**
 * With no root name given, paths start at `data`. The socket parsers below pass their own, so that
 * an error shows which event it came from.
 */
export const parseMessage = answerParser(messageSchema, invalidMessages);
/**
 * One bad message refuses the whole list, while an empty list passes.
 */
export const parseMessages = answerParser(v.array(messageSchema), invalidMessages);

/** A conversation between people of the platform. */
const internalConversationSchema = exactObject({
  // Checked first, so that a conversation of another kind is refused as such.
  category: v.literal("internal"),
  conversationId: recordId(),
  isGroup: v.boolean(),
  title: filledTextOrNull,
  dateCreation: filledText,
  dateModification: filledText,
  partenaireUtilisateurId: optionalId,
  partenaireVerified: v.boolean(),
  avatarPath: filledTextOrNull,
  partenaireLabel: filledTextOrNull,
  displayTitle: filledTextOrNull,
  lastMessage: v.nullable(messagePreviewSchema),
  lastCreatedAt: filledTextOrNull,
  unreadCount: count,
  photoProfil: filledTextOrNull,
});
export type InternalConversation = v.InferOutput<typeof internalConversationSchema>;
export const parseInternalConversation = answerParser(internalConversationSchema, invalidMessages);
export const parseInternalConversations = answerParser(v.array(internalConversationSchema), invalidMessages);

/**
 * Spread into accepted contacts and search results, so both take only people of type `utilisateur`
 * with a record id and a `verified` flag.
 */
const personEntries = { contactType: v.literal("utilisateur"), utilisateurId: recordId(), verified: v.boolean() };

/** An accepted contact. */
const messageContactSchema = exactObject({
  ...personEntries,
  dateCreation: filledText,
  email: filledText,
  nom: filledText,
  telephone: filledTextOrNull,
  adresse: filledTextOrNull,
  prenom: filledTextOrNull,
  nomPersonne: filledTextOrNull,
  photoProfil: filledTextOrNull,
});
export type MessageContact = v.InferOutput<typeof messageContactSchema>;
export const parseMessageContacts = answerParser(v.array(messageContactSchema), invalidMessages);

/**
 * Search results are narrower than accepted contacts. They have `sousDomaine` but no e-mail or
 * telephone, and since keys must match exactly, neither shape passes for the other.
 */
export const parseContactSearchResults = answerParser(
  v.array(exactObject({ ...personEntries, nom: filledText, sousDomaine: filledTextOrNull })),
  invalidMessages,
);

/**
 * Both sides carry an id, an e-mail, a label and a `verified` flag. `respondedAt` and `status` are
 * checked apart, so the one says nothing certain about the other.
 */
const contactRequestSchema = exactObject({
  demandeContactId: recordId(),
  demandeurUtilisateurId: recordId(),
  cibleUtilisateurId: recordId(),
  demandeurVerified: v.boolean(),
  cibleVerified: v.boolean(),
  status: v.picklist(contactRequestStatuses),
  message: filledTextOrNull,
  dateCreation: filledText,
  respondedAt: filledTextOrNull,
  demandeurEmail: filledText,
  demandeurLabel: filledText,
  cibleEmail: filledText,
  cibleLabel: filledText,
});
export type ContactRequest = v.InferOutput<typeof contactRequestSchema>;
export const parseContactRequest = answerParser(contactRequestSchema, invalidMessages);
export const parseContactRequests = answerParser(v.array(contactRequestSchema), invalidMessages);

export const parseReadReceipt = answerParser(
  exactObject({ conversationId: recordId(), utilisateurId: recordId(), readAt: filledText }),
  invalidMessages,
);

/**
 * Only `true` passes: an answer with `success: false` throws, so callers need not test the
 * returned value.
 */
export const parseSuccessResult = answerParser(exactObject({ success: v.literal(true) }), invalidMessages);

/** The payload of `message:new`, sent to the sockets in the conversation's room. */
export const parseMessageNewEvent = answerParser(
  exactObject({ message: messageSchema }),
  invalidMessages,
  "socket.message:new",
);

/** The payload of `message:notify`, sent to every recipient. */
export const parseMessageNotifyEvent = answerParser(
  v.pipe(
    exactObject({ conversationId: recordId(), message: messageSchema }),
    v.forward(
      v.check(({ conversationId, message }) => message.conversationId === conversationId),
      ["conversationId"],
    ),
  ),
  invalidMessages,
  "socket.message:notify",
);
