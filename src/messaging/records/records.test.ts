/*
 * Checks the record parsers from both sides: whole records must come back equal, and records with
 * a fault must throw the expected message. The valid samples are shared, and the faulty rows
 * spread one and change a member or two, so the cause of the failure stays visible. Several rows
 * hold more than one fault, and these fix which is reported first. Changing a sample can therefore
 * change what a later row proves.
 */
import { expect, test } from "vitest";
import { parseUnifiedConversations } from "./communications";
import { parseDispatcherOffer } from "./dispatcher";
import { parseConversationPage } from "./inbox";
import { parseMacros } from "./macros";
import { parseMessage, parseMessageNotifyEvent } from "./messages";
import { parseNotificationCounts, parseNotificationList } from "./notifications";
import { parsePublicEspaceProfile } from "./publicEspaces";
import { parseServiceClientMetrics } from "./satisfaction";
import {
  parseServiceClientAssignees,
  parseServiceClientPermissionCatalog,
  parseTicketConversation,
} from "./serviceClient";

/**
 * Holds values at the edge of what passes: empty `content`, a single space as a filled text, and
 * null nested inside the JSON of `metadata`.
 */
const message = {
  messageId: 8,
  conversationId: 2,
  utilisateurId: null,
  kind: "emailInbound",
  content: "",
  contentType: "text",
  externalEmail: " ",
  externalDisplayName: null,
  externalMessageId: null,
  deliveryStatus: null,
  attachments: [],
  metadata: { liste: [1, { rien: null }] },
  dateCreation: "2026-01-01",
  dateModification: null,
};
/**
 * The ticket's preview takes just these six members, because the exact schema would refuse the
 * others, such as `attachments`.
 */
const { messageId, utilisateurId, kind, content, contentType, dateCreation } = message;
/**
 * `category` equals `mailbox`, and `waiting` is a status of support but not of contact. The faulty
 * rows rely on both: moving only the mailbox to `contact` breaks the match with the category, and
 * moving both leaves the status as the fault.
 */
const ticket = {
  conversationId: 2,
  category: "support",
  origin: "email",
  mailbox: "support",
  title: null,
  externalEmail: "a@b.test",
  externalDisplayName: null,
  externalThreadId: "t",
  status: "waiting",
  priority: null,
  assignedUtilisateurId: null,
  assignedUtilisateurDisplayName: null,
  matchedUtilisateur: null,
  tags: ["urgent"],
  lastMessage: { messageId, utilisateurId, kind, content, contentType, dateCreation },
  unreadCount: 0,
  attachmentCount: 0,
  dateCreation,
  dateModification: dateCreation,
};
/**
 * A `team` macro must have a mailbox and null for both espace members. Its action uses
 * `processed`, a status that support tickets refuse, which shows that macro actions accept the
 * statuses of either mailbox.
 */
const macro = {
  macroId: 1,
  name: "Merci",
  category: "Fin",
  scope: "team",
  teamMailbox: "support",
  espaceId: null,
  espaceName: null,
  createdByUtilisateurId: 1,
  createdByDisplayName: "Lalao",
  canEdit: true,
  variants: [
    {
      macroVariantId: 1,
      name: "Court",
      content: "Merci !",
      position: 0,
      actions: { status: "processed", priority: null, assignedUtilisateurId: null, tags: [], resolve: false },
    },
  ],
  dateCreation,
  dateModification: dateCreation,
};
/**
 * `sender` is free JSON inside `data`, so it needs no more than one name here.
 */
const notification = {
  notificationId: 1,
  typeCode: "stockLow",
  typeDescription: null,
  porteeDefaut: null,
  titre: null,
  message: null,
  data: { sender: { nom: "Hanta" } },
  portee: "espace",
  lu: false,
  createdAt: null,
  readAt: null,
};

// `toEqual` compares by value: a parser may return a new object, but it must not drop or convert a
// member.
test.each<[string, (data: unknown) => unknown, object | object[]]>([
  ["message", parseMessage, message],
  ["ticket", parseTicketConversation, ticket],
  ["macro", parseMacros, [macro]],
  ["notification", parseNotificationList, [notification]],
])("a whole %s is read as it is", (_name, parse, record) => expect(parse(record)).toEqual(record));

// Two rows fix the order of checks. A ticket with an unmatched mailbox and a count of -1 is blamed
// at `data`, since members must agree before they are read one by one; for the same reason a
// missing team mailbox comes before an empty name. Keys come earlier still: metrics with only
// `periodDays: 14` fail at `metrics` itself. The unified conversation rows expect names without
// `data` or an index.
test.each<[string, (data: unknown) => unknown, unknown]>([
  ["Messages data.kind", parseMessage, { ...message, kind: "note" }],
  ["Messages data", parseMessage, { ...message, more: 1 }],
  ["Messages data.metadata", parseMessage, { ...message, metadata: [] }],
  ["Messages data.externalEmail", parseMessage, { ...message, externalEmail: "" }],
  ["Messages socket.message:notify.conversationId", parseMessageNotifyEvent, { conversationId: 3, message }],
  ["Messages data", parseTicketConversation, { ...ticket, mailbox: "contact", unreadCount: -1 }],
  ["Messages data.status", parseTicketConversation, { ...ticket, mailbox: "contact", category: "contact" }],
  ["Messages data[0].espaceId", parseMacros, [{ ...macro, espaceId: 3 }]],
  ["Messages data[0].teamMailbox", parseMacros, [{ ...macro, teamMailbox: null, name: "" }]],
  ["Messages data[0].variants", parseMacros, [{ ...macro, variants: [] }]],
  [
    "Messages data[0].roles",
    parseServiceClientAssignees,
    [{ utilisateurId: 1, email: "a", displayName: "a", roles: ["serviceClientConseiller", "serviceClientConseiller"] }],
  ],
  [
    "Messages data",
    parseServiceClientPermissionCatalog,
    [{ permissionKey: "messages.support.read", description: "Lire" }],
  ],
  ["Messages channel", parseUnifiedConversations, [{ conversationId: 1, title: "Ana", channel: "sms" }]],
  ["Messages conversation", parseUnifiedConversations, ["Ana"]],
  ["Messages conversations", parseUnifiedConversations, null],
  ["Service client metrics", parseServiceClientMetrics, { periodDays: 14 }],
])("La donnée %s ne respecte pas le contrat API.", (place, parse, data) =>
  expect(() => parse(data)).toThrow(`La donnée ${place} ne respecte pas le contrat API.`),
);

/**
 * The two times are checked only as filled text, so `a` and `b` will do.
 */
const offer = { offerId: "o", conversationId: 1, mailbox: "support", offeredAt: "a", expiresAt: "b" };

// Each title is also the text looked for in the error, and `toThrow` accepts it as a part of the
// message. An unknown key is blamed on the record that holds it, `data[1]`, while a wrong value is
// blamed on its own path. `undefined` deep inside `data` is refused because JSON has no such
// value. The page row lacks `items` and `offset`, yet `limit` is reported, because it stands
// earlier in the schema.
test.each<[string, (data: unknown) => unknown, unknown]>([
  ["obligatoire data[1] est absente", parseNotificationList, [notification, { ...notification, more: 1 }]],
  ["obligatoire data[0].lu est absente", parseNotificationList, [{ ...notification, lu: 0 }]],
  [
    "obligatoire data[0].data.sender.nom est absente",
    parseNotificationList,
    [{ ...notification, data: { sender: { nom: undefined } } }],
  ],
  ["obligatoire data.unread est absente", parseNotificationCounts, { total: 1, unread: 2 }],
  ["Réponse dispatcher invalide: mailbox", parseDispatcherOffer, { ...offer, mailbox: "ventes" }],
  ["Réponse dispatcher invalide: offer.expiresAt", parseDispatcherOffer, { ...offer, expiresAt: "" }],
  ["Le champ readerAccess du profil public est invalide.", parsePublicEspaceProfile, { modules: [], espaceId: 0 }],
  ["Le champ modules du profil public est invalide.", parsePublicEspaceProfile, {}],
  ["limit doit être strictement positif.", parseConversationPage, { hasMore: true, limit: 0 }],
])("%s", (message, parse, data) => expect(() => parse(data)).toThrow(message));
