/*
 * Defines the service desk's closed lists, schemas and parsers: a person's access, the overview
 * counters, tickets, assignees, staff and invitations. The lists feed both the types and the
 * schemas, so a value added to one is accepted wherever that list is used. Some records have a
 * second schema for members that must agree or for lists that must be arrays; it is checked before
 * the members one by one, and so decides which fault is reported. Tickets and macro actions share
 * the status, priority and tag rules.
 */
import * as v from "valibot";
import { utilisateurStatuts } from "@/core/records/account";
import { answerParser, count, exactObject, filledText, filledTextOrNull } from "@/core/records/answers";
import { optionalId, recordId } from "@/core/records/inputs";
import { type Mailbox, mailboxes } from "./mailboxes";
import { invalidMessages, messagePreviewSchema } from "./messages";

export const supportStatuses = ["new", "open", "waiting", "resolved", "closed"] as const;
export const contactStatuses = ["new", "open", "processed"] as const;
/**
 * The five support statuses plus `processed`; the other contact statuses, `new` and `open`, are
 * already among them. A status added to `contactStatuses` alone would not belong to
 * `TicketStatus`, and `statusesOf` would no longer compile.
 */
export const ticketStatuses = [...supportStatuses, "processed"] as const;
export const ticketPriorities = ["low", "normal", "high", "urgent"] as const;
export const macroScopes = ["personal", "team", "espace", "global"] as const;
export const serviceClientRoles = ["serviceClientConseiller", "serviceClientSuperviseur"] as const;
/**
 * Three checks rest on this list: an access record needs a boolean under each key, and a staff
 * member's permissions and the catalogue must name each key exactly once. Adding a key here makes
 * answers without it fail.
 */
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

/**
 * Read by the ticket's check: `waiting` passes in support but fails at `status` in contact. The
 * `Record` type forces an entry for each mailbox, so a new one cannot be left without statuses.
 */
export const statusesOf: Record<Mailbox, readonly TicketStatus[]> = {
  support: supportStatuses,
  contact: contactStatuses,
};

/**
 * An empty list and repeated tags pass; an empty tag does not. Macro actions use the same rule.
 */
export const tagsSchema = v.array(filledText);

/**
 * A set drops repeats, so one role listed twice gives size 1 against length 2 and is refused. An
 * empty list passes.
 */
const rolesSchema = v.pipe(
  v.array(v.picklist(serviceClientRoles)),
  v.check((roles) => new Set(roles).size === roles.length),
);

/** A list that holds each permission once. */
const forEachPermission = <Value extends { permissionKey: ServiceClientPermissionKey }>(
  element: v.GenericSchema<unknown, Value>,
) =>
  v.pipe(
    v.array(element),
    v.length(serviceClientPermissionKeys.length),
    v.check((entries) => new Set(entries.map(({ permissionKey }) => permissionKey)).size === entries.length),
  );

/** What the signed-in person may do at the desk. */
const accessSchema = exactObject({
  utilisateurId: recordId(),
  systemAdmin: v.boolean(),
  roles: rolesSchema,
  permissions: exactObject(v.entriesFromList(serviceClientPermissionKeys, v.boolean())),
  canAccess: v.boolean(),
});
export type ServiceClientAccess = v.InferOutput<typeof accessSchema>;
/**
 * Permissions come here as an object keyed by permission, not as the list that a staff member has.
 * `canAccess` is taken as sent and is not compared with the roles or permissions.
 */
export const parseServiceClientAccess = answerParser(accessSchema, invalidMessages);

/**
 * Asks only for an array and leaves the elements to the full schema. It serves the early checks,
 * so that a value that is no list at all is reported before faults in other members.
 */
const anyList = v.array(v.unknown());

/**
 * The two mailboxes have different counters, as they have different statuses, and only support
 * counts `unassigned` and `mine`. Each counter is checked on its own, and `total` is not compared
 * with the others.
 */
const overviewSchema = exactObject(
  {
    support: exactObject(
      v.entriesFromList(
        ["total", "new", "unassigned", "mine", "open", "waiting", "resolved", "closed", "unread"],
        count,
      ),
    ),
    contact: exactObject(v.entriesFromList(["total", "new", "open", "processed", "unread"], count)),
    syncConfigured: v.boolean(),
    syncStates: v.array(
      exactObject({
        mailbox: v.picklist(mailboxes),
        lastSyncedAt: filledTextOrNull,
        lastError: filledTextOrNull,
        quarantinedCount: count,
      }),
    ),
  },
  v.looseObject({ syncStates: anyList }),
);
export type ServiceClientOverview = v.InferOutput<typeof overviewSchema>;
export const parseServiceClientOverview = answerParser(overviewSchema, invalidMessages);

/**
 * Shared by the matched account, the assignees and the staff members. The constant of the same
 * name in the Messages schemas has other members, so the two cannot be swapped.
 */
const personEntries = { utilisateurId: recordId(), email: filledText, displayName: filledText };

/** The platform's account that was found for the sender of an e-mail. */
const matchedUtilisateurSchema = exactObject(
  {
    ...personEntries,
    statut: v.picklist(utilisateurStatuts),
    plan: filledTextOrNull,
    espaces: v.array(exactObject({ espaceId: recordId(), nomEspace: filledText, verified: v.boolean() })),
  },
  v.looseObject({ espaces: anyList }),
);

/**
 * Spread into the ticket's members and into its early check. The early check must validate
 * `mailbox` before `statusesOf[mailbox]` is read, since an unknown one would give undefined and
 * `includes` would throw a bare TypeError. A mismatch of category and mailbox, or another origin
 * than `email`, is blamed on the whole ticket rather than on one member.
 */
const ticketStateEntries = {
  mailbox: v.picklist(mailboxes),
  category: v.picklist(mailboxes),
  status: v.picklist(ticketStatuses),
};

/** A ticket: a customer's conversation in one of the mailboxes. */
export const ticketConversationSchema = exactObject(
  {
    conversationId: recordId(),
    ...ticketStateEntries,
    origin: v.literal("email"),
    title: filledTextOrNull,
    externalEmail: filledText,
    externalDisplayName: filledTextOrNull,
    externalThreadId: filledText,
    priority: v.nullable(v.picklist(ticketPriorities)),
    assignedUtilisateurId: optionalId,
    assignedUtilisateurDisplayName: filledTextOrNull,
    matchedUtilisateur: v.nullable(matchedUtilisateurSchema),
    tags: tagsSchema,
    lastMessage: messagePreviewSchema,
    unreadCount: count,
    attachmentCount: count,
    dateCreation: filledText,
    dateModification: filledText,
  },
  v.pipe(
    v.looseObject(ticketStateEntries),
    v.check(({ category, mailbox, origin }) => category === mailbox && origin === "email"),
    v.forward(
      v.check(({ mailbox, status }) => statusesOf[mailbox].includes(status)),
      ["status"],
    ),
    v.forward(
      v.check(({ tags }) => Array.isArray(tags)),
      ["tags"],
    ),
  ),
);
export type TicketConversation = v.InferOutput<typeof ticketConversationSchema>;
/**
 * Macro applications check their ticket with the same schema, so both hold to the mailbox rules: a
 * support ticket may be `resolved` but not `processed`, and a contact ticket the reverse.
 */
export const parseTicketConversation = answerParser(ticketConversationSchema, invalidMessages);
/**
 * One ticket that breaks a rule refuses the whole list, with its index in the path.
 */
export const parseTicketConversations = answerParser(v.array(ticketConversationSchema), invalidMessages);

/**
 * A person with no role passes, but one with a repeated role is refused at, for instance,
 * `data[0].roles`.
 */
export const parseServiceClientAssignees = answerParser(
  v.array(exactObject({ ...personEntries, roles: rolesSchema })),
  invalidMessages,
);

/**
 * The permissions list states each key with `granted` true or false, so a permission that is not
 * held is still present. `invitation` is null or a whole record, and its status is not compared
 * with `staffStatus`.
 */
const staffMemberSchema = exactObject({
  // Checked first, so that a customer's account is refused as such.
  accountType: v.literal("staff"),
  ...personEntries,
  statut: v.picklist(utilisateurStatuts),
  staffStatus: v.picklist(staffStatuses),
  lastLoginAt: filledTextOrNull,
  invitation: v.nullable(
    exactObject({
      staffInvitationId: recordId(),
      status: v.picklist(staffInvitationStatuses),
      expiration: filledText,
      sentAt: filledTextOrNull,
      acceptedAt: filledTextOrNull,
    }),
  ),
  roles: rolesSchema,
  permissions: forEachPermission(
    exactObject({ permissionKey: v.picklist(serviceClientPermissionKeys), granted: v.boolean() }),
  ),
});
export type ServiceClientStaffMember = v.InferOutput<typeof staffMemberSchema>;
export const parseServiceClientStaffMember = answerParser(staffMemberSchema, invalidMessages);
export const parseServiceClientStaffMembers = answerParser(v.array(staffMemberSchema), invalidMessages);

/**
 * The length must equal the number of known keys and no key may repeat. Together with the closed
 * list of keys, this means each one appears exactly once, in any order. A catalogue with a single
 * entry fails at `data`, on its length.
 */
export const parseServiceClientPermissionCatalog = answerParser(
  forEachPermission(exactObject({ permissionKey: v.picklist(serviceClientPermissionKeys), description: filledText })),
  invalidMessages,
);

/** What an invited person sees before they accept. */
export const parseStaffInvitationPreview = answerParser(
  exactObject({ email: filledText, nom: filledText, prenom: filledText, expiration: filledText }),
  invalidMessages,
);

/**
 * `activated` must be `true`, so a returned value means that the account was activated, and its id
 * is present.
 */
export const parseStaffActivation = answerParser(
  exactObject({ activated: v.literal(true), utilisateurId: recordId() }),
  invalidMessages,
);
