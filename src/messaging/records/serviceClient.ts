import { utilisateurStatuts } from "@/core/records/account";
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
  readNullablePositiveInteger,
  readPositiveInteger,
  readRecord,
  readTrue,
  requireArray,
  type ValueReader,
} from "@/core/records/checks";
import { messagesReader, readNullableText, readRecordUnder } from "./contract";
import { type Mailbox, mailboxes } from "./mailboxes";
import { readMessagePreview } from "./messages";

export const supportStatuses = ["new", "open", "waiting", "resolved", "closed"] as const;
export const contactStatuses = ["new", "open", "processed"] as const;
export const ticketStatuses = [...supportStatuses, "processed"] as const;
export const ticketPriorities = ["low", "normal", "high", "urgent"] as const;
export const macroScopes = ["personal", "team", "espace", "global"] as const;
export const serviceClientRoles = ["serviceClientConseiller", "serviceClientSuperviseur"] as const;
export const serviceClientPermissionKeys = [
  "messages.serviceClient.access",
  "messages.support.read",
  "messages.support.reply",
  "messages.support.assign",
  "messages.support.manage",
  "messages.support.internalNote",
  "messages.contact.read",
  "messages.contact.reply",
  "messages.contact.manage",
  "messages.contact.internalNote",
] as const;
export const staffStatuses = ["invited", "active", "disabled"] as const;
export const staffInvitationStatuses = ["pending", "accepted", "expired", "revoked"] as const;

export type TicketStatus = (typeof ticketStatuses)[number];
export type TicketPriority = (typeof ticketPriorities)[number];
export type MacroScope = (typeof macroScopes)[number];
export type ServiceClientRole = (typeof serviceClientRoles)[number];
export type ServiceClientPermissionKey = (typeof serviceClientPermissionKeys)[number];
export type StaffStatus = (typeof staffStatuses)[number];

export const statusesOf: Record<Mailbox, readonly TicketStatus[]> = {
  support: supportStatuses,
  contact: contactStatuses,
};

const readTag: ValueReader<string> = (value, path) => {
  if (typeof value !== "string" || value === "") throw apiDataError(path);
  return value;
};
export const readTags = field(listOf(readTag));

const readRole: ValueReader<ServiceClientRole> = (value, path) => {
  const role = serviceClientRoles.find((known) => known === value);
  if (!role) throw apiDataError(path);
  return role;
};
const readRoles = field((value, path) => {
  const roles = listOf(readRole)(value, path);
  if (new Set(roles).size !== roles.length) throw apiDataError(path);
  return roles;
});

/** A list that holds each permission once. */
const forEachPermission =
  <Value extends { permissionKey: ServiceClientPermissionKey }>(read: ValueReader<Value>): ValueReader<Value[]> =>
  (value, path) => {
    const entries = listOf(read)(value, path);
    const keys = new Set(entries.map(({ permissionKey }) => permissionKey));
    if (keys.size !== entries.length || keys.size !== serviceClientPermissionKeys.length) throw apiDataError(path);
    return entries;
  };

const permissionFlags = Object.fromEntries(serviceClientPermissionKeys.map((key) => [key, readBoolean])) as Record<
  ServiceClientPermissionKey,
  typeof readBoolean
>;

/** What the signed-in person may do at the desk. */
export const parseServiceClientAccess = messagesReader((value, path) =>
  readRecord(value, path, {
    utilisateurId: readPositiveInteger,
    systemAdmin: readBoolean,
    roles: readRoles,
    permissions: field((permissions, ownPath) => readRecord(permissions, ownPath, permissionFlags)),
    canAccess: readBoolean,
  }),
);
export type ServiceClientAccess = ReturnType<typeof parseServiceClientAccess>;

const readSupportCounters = (value: unknown, path: string) =>
  readRecord(value, path, {
    total: readNonNegativeInteger,
    new: readNonNegativeInteger,
    unassigned: readNonNegativeInteger,
    mine: readNonNegativeInteger,
    open: readNonNegativeInteger,
    waiting: readNonNegativeInteger,
    resolved: readNonNegativeInteger,
    closed: readNonNegativeInteger,
    unread: readNonNegativeInteger,
  });

const readContactCounters = (value: unknown, path: string) =>
  readRecord(value, path, {
    total: readNonNegativeInteger,
    new: readNonNegativeInteger,
    open: readNonNegativeInteger,
    processed: readNonNegativeInteger,
    unread: readNonNegativeInteger,
  });

const readMailboxSyncState = (value: unknown, path: string) =>
  readRecord(value, path, {
    mailbox: oneOf(mailboxes),
    lastSyncedAt: readNullableText,
    lastError: readNullableText,
    quarantinedCount: readNonNegativeInteger,
  });

export const parseServiceClientOverview = messagesReader((value, path) =>
  readRecordUnder(({ syncStates }) => requireArray(syncStates, `${path}.syncStates`), value, path, {
    support: field(readSupportCounters),
    contact: field(readContactCounters),
    syncConfigured: readBoolean,
    syncStates: field(listOf(readMailboxSyncState)),
  }),
);
export type ServiceClientOverview = ReturnType<typeof parseServiceClientOverview>;

const readMatchedUtilisateurEspace = (value: unknown, path: string) =>
  readRecord(value, path, { espaceId: readPositiveInteger, nomEspace: readNonEmptyString, verified: readBoolean });

/** The platform's account that was found for the sender of an e-mail. */
const readMatchedUtilisateur = (value: unknown, path: string) =>
  readRecordUnder(({ espaces }) => requireArray(espaces, `${path}.espaces`), value, path, {
    utilisateurId: readPositiveInteger,
    email: readNonEmptyString,
    displayName: readNonEmptyString,
    statut: oneOf(utilisateurStatuts),
    plan: readNullableText,
    espaces: field(listOf(readMatchedUtilisateurEspace)),
  });

const checkTicket = (ticket: Record<string, unknown>, path: string) => {
  const mailbox = oneOf(mailboxes)(ticket, "mailbox", path);
  const category = oneOf(mailboxes)(ticket, "category", path);
  const status = oneOf(ticketStatuses)(ticket, "status", path);
  if (category !== mailbox || ticket.origin !== "email") throw apiDataError(path);
  if (!statusesOf[mailbox].includes(status)) throw apiDataError(`${path}.status`);
  requireArray(ticket.tags, `${path}.tags`);
};

/** A ticket: a customer's conversation in one of the mailboxes. */
export const readTicketConversation = (value: unknown, path: string) =>
  readRecordUnder(checkTicket, value, path, {
    conversationId: readPositiveInteger,
    category: oneOf(mailboxes),
    origin: oneOf(["email"]),
    mailbox: oneOf(mailboxes),
    title: readNullableText,
    externalEmail: readNonEmptyString,
    externalDisplayName: readNullableText,
    externalThreadId: readNonEmptyString,
    status: oneOf(ticketStatuses),
    priority: oneOfOrNull(ticketPriorities),
    assignedUtilisateurId: readNullablePositiveInteger,
    assignedUtilisateurDisplayName: readNullableText,
    matchedUtilisateur: field(nullable(readMatchedUtilisateur)),
    tags: readTags,
    lastMessage: field(readMessagePreview),
    unreadCount: readNonNegativeInteger,
    attachmentCount: readNonNegativeInteger,
    dateCreation: readNonEmptyString,
    dateModification: readNonEmptyString,
  });
export type TicketConversation = ReturnType<typeof readTicketConversation>;
export const parseTicketConversation = messagesReader(readTicketConversation);
export const parseTicketConversations = messagesReader(listOf(readTicketConversation));

const readServiceClientAssignee = (value: unknown, path: string) =>
  readRecord(value, path, {
    utilisateurId: readPositiveInteger,
    email: readNonEmptyString,
    displayName: readNonEmptyString,
    roles: readRoles,
  });
export const parseServiceClientAssignees = messagesReader(listOf(readServiceClientAssignee));

const readStaffInvitation = (value: unknown, path: string) =>
  readRecord(value, path, {
    staffInvitationId: readPositiveInteger,
    status: oneOf(staffInvitationStatuses),
    expiration: readNonEmptyString,
    sentAt: readNullableText,
    acceptedAt: readNullableText,
  });

const readPermissionDecision = (value: unknown, path: string) =>
  readRecord(value, path, { permissionKey: oneOf(serviceClientPermissionKeys), granted: readBoolean });

const readServiceClientStaffMember = (value: unknown, path: string) =>
  readRecord(value, path, {
    // Read first, so that a customer's account is refused as such.
    accountType: oneOf(["staff"]),
    utilisateurId: readPositiveInteger,
    email: readNonEmptyString,
    displayName: readNonEmptyString,
    statut: oneOf(utilisateurStatuts),
    staffStatus: oneOf(staffStatuses),
    lastLoginAt: readNullableText,
    invitation: field(nullable(readStaffInvitation)),
    roles: readRoles,
    permissions: field(forEachPermission(readPermissionDecision)),
  });
export type ServiceClientStaffMember = ReturnType<typeof readServiceClientStaffMember>;
export const parseServiceClientStaffMember = messagesReader(readServiceClientStaffMember);
export const parseServiceClientStaffMembers = messagesReader(listOf(readServiceClientStaffMember));

const readPermissionDescription = (value: unknown, path: string) =>
  readRecord(value, path, { permissionKey: oneOf(serviceClientPermissionKeys), description: readNonEmptyString });
export const parseServiceClientPermissionCatalog = messagesReader(forEachPermission(readPermissionDescription));

/** What an invited person sees before they accept. */
export const parseStaffInvitationPreview = messagesReader((value, path) =>
  readRecord(value, path, {
    email: readNonEmptyString,
    nom: readNonEmptyString,
    prenom: readNonEmptyString,
    expiration: readNonEmptyString,
  }),
);

export const parseStaffActivation = messagesReader((value, path) =>
  readRecord(value, path, { activated: readTrue, utilisateurId: readPositiveInteger }),
);
