import {
  apiDataError,
  field,
  listOf,
  nullable,
  oneOf,
  oneOfOrNull,
  readBoolean,
  readNonEmptyString,
  readNonNegativeInteger,
  readNullableJsonObject,
  readNullablePositiveInteger,
  readPositiveInteger,
  readRecord,
  readTrue,
} from "@/core/records/checks";
import { messagesReader, readNullableText, readText } from "./contract";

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
export const deliveryStatuses = ["received", "queued", "sent", "failed"] as const;
export const contactRequestStatuses = ["pending", "accepted", "rejected", "cancelled", "expired"] as const;

export type ContactRequestStatus = (typeof contactRequestStatuses)[number];

/** The last message of a conversation, as a list shows it. */
export const readMessagePreview = (value: unknown, path: string) =>
  readRecord(value, path, {
    messageId: readPositiveInteger,
    utilisateurId: readNullablePositiveInteger,
    kind: oneOf(messageKinds),
    content: readText,
    contentType: oneOf(messageContentTypes),
    dateCreation: readNonEmptyString,
  });

const readMessageAttachment = (value: unknown, path: string) =>
  readRecord(value, path, {
    attachmentId: readPositiveInteger,
    messageId: readPositiveInteger,
    fileName: readNonEmptyString,
    mimeType: readNonEmptyString,
    size: readNonNegativeInteger,
    disposition: readNullableText,
    cid: readNullableText,
    downloadPath: readNonEmptyString,
  });

const readMessage = (value: unknown, path: string) =>
  readRecord(value, path, {
    messageId: readPositiveInteger,
    conversationId: readPositiveInteger,
    utilisateurId: readNullablePositiveInteger,
    kind: oneOf(messageKinds),
    content: readText,
    contentType: oneOf(messageContentTypes),
    externalEmail: readNullableText,
    externalDisplayName: readNullableText,
    externalMessageId: readNullableText,
    deliveryStatus: oneOfOrNull(deliveryStatuses),
    attachments: field(listOf(readMessageAttachment)),
    metadata: readNullableJsonObject,
    dateCreation: readNonEmptyString,
    dateModification: readNullableText,
  });
export type Message = ReturnType<typeof readMessage>;
export const parseMessage = messagesReader(readMessage);
export const parseMessages = messagesReader(listOf(readMessage));

/** A conversation between people of the platform. */
const readInternalConversation = (value: unknown, path: string) =>
  readRecord(value, path, {
    // Read first, so that a conversation of another kind is refused as such.
    category: oneOf(["internal"]),
    conversationId: readPositiveInteger,
    isGroup: readBoolean,
    title: readNullableText,
    dateCreation: readNonEmptyString,
    dateModification: readNonEmptyString,
    partenaireUtilisateurId: readNullablePositiveInteger,
    partenaireVerified: readBoolean,
    avatarPath: readNullableText,
    partenaireLabel: readNullableText,
    displayTitle: readNullableText,
    lastMessage: field(nullable(readMessagePreview)),
    lastCreatedAt: readNullableText,
    unreadCount: readNonNegativeInteger,
    photoProfil: readNullableText,
  });
export type InternalConversation = ReturnType<typeof readInternalConversation>;
export const parseInternalConversation = messagesReader(readInternalConversation);
export const parseInternalConversations = messagesReader(listOf(readInternalConversation));

/** An accepted contact. */
const readMessageContact = (value: unknown, path: string) =>
  readRecord(value, path, {
    contactType: oneOf(["utilisateur"]),
    utilisateurId: readPositiveInteger,
    verified: readBoolean,
    dateCreation: readNonEmptyString,
    email: readNonEmptyString,
    nom: readNonEmptyString,
    telephone: readNullableText,
    adresse: readNullableText,
    prenom: readNullableText,
    nomPersonne: readNullableText,
    photoProfil: readNullableText,
  });
export type MessageContact = ReturnType<typeof readMessageContact>;
export const parseMessageContacts = messagesReader(listOf(readMessageContact));

const readContactSearchResult = (value: unknown, path: string) =>
  readRecord(value, path, {
    contactType: oneOf(["utilisateur"]),
    utilisateurId: readPositiveInteger,
    verified: readBoolean,
    nom: readNonEmptyString,
    sousDomaine: readNullableText,
  });
export const parseContactSearchResults = messagesReader(listOf(readContactSearchResult));

const readContactRequest = (value: unknown, path: string) =>
  readRecord(value, path, {
    demandeContactId: readPositiveInteger,
    demandeurUtilisateurId: readPositiveInteger,
    cibleUtilisateurId: readPositiveInteger,
    demandeurVerified: readBoolean,
    cibleVerified: readBoolean,
    status: oneOf(contactRequestStatuses),
    message: readNullableText,
    dateCreation: readNonEmptyString,
    respondedAt: readNullableText,
    demandeurEmail: readNonEmptyString,
    demandeurLabel: readNonEmptyString,
    cibleEmail: readNonEmptyString,
    cibleLabel: readNonEmptyString,
  });
export type ContactRequest = ReturnType<typeof readContactRequest>;
export const parseContactRequest = messagesReader(readContactRequest);
export const parseContactRequests = messagesReader(listOf(readContactRequest));

export const parseReadReceipt = messagesReader((value, path) =>
  readRecord(value, path, {
    conversationId: readPositiveInteger,
    utilisateurId: readPositiveInteger,
    readAt: readNonEmptyString,
  }),
);

export const parseSuccessResult = messagesReader((value, path) => readRecord(value, path, { success: readTrue }));

/** The payload of `message:new`, sent to the sockets in the conversation's room. */
export const parseMessageNewEvent = messagesReader(
  (value, path) => readRecord(value, path, { message: field(readMessage) }),
  "socket.message:new",
);

/** The payload of `message:notify`, sent to every recipient. */
export const parseMessageNotifyEvent = messagesReader((value, path) => {
  const event = readRecord(value, path, { conversationId: readPositiveInteger, message: field(readMessage) });
  if (event.message.conversationId !== event.conversationId) throw apiDataError(`${path}.conversationId`);
  return event;
}, "socket.message:notify");
