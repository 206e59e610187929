/*
 * Serves the desk's requests over HTTP: listing, reading, answering, noting, assigning and
 * changing status or priority. Routes on a single request go through findTicket, which loads it
 * and checks the permission for its mailbox before the body is parsed or anything is written.
 * Lists go through listReadable, which leaves out what the caller may not read instead of
 * refusing. Both helpers are exported, so the dispatcher and the macros follow the same rules.
 */
import { personName, utilisateurs } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { choice, queryNumber } from "@platform/core/http/inputs";
import { pageOf } from "@platform/core/http/paging";
import { invalidField } from "@platform/core/refusal";
import type { UserCaller } from "@platform/core/scopes";
import type { RecordId, Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import * as v from "valibot";
import { parseInput, recordId } from "@/core/records/inputs";
import { searchRows } from "@/core/values/searchRows";
import { type Mailbox, mailboxes } from "@/messaging/records/mailboxes";
import {
  type ServiceClientOverview,
  type ServiceClientPermissionKey,
  statusesOf,
  type TicketStatus,
  ticketPriorities,
  ticketStatuses,
} from "@/messaging/records/serviceClient";
import { messageInput } from "../messagesSending";
import { addMessage, messagesOf, toMessage } from "../messagesThreads";
import { agents, deskPermissionsOf, deskRolesOf, deskScope, requireDeskPermission } from "./serviceClientAgents";
import { changeTicketStatus } from "./serviceClientSatisfaction";
import { type Ticket, tickets, toTicketConversation, unreadIn } from "./serviceClientTickets";

const desk = "/api/messages/service-client";

/**
 * Each word becomes the end of a permission key in permissionFor, so a new action needs matching
 * keys for both mailboxes.
 */
type Action = "read" | "reply" | "assign" | "manage" | "internalNote";

/**
 * Each filter may be left out. The queue is free text: isWanted acts on "mine" and "unassigned",
 * and another value narrows nothing.
 */
const listQuery = v.partial(
  v.object({
    queue: v.string(),
    search: v.string(),
    mailbox: choice(mailboxes),
    status: choice(ticketStatuses),
    priority: choice(ticketPriorities),
    assignedUtilisateurId: queryNumber,
  }),
);
const mailboxQuery = v.object({ mailbox: choice(mailboxes) });
/**
 * Null is a valid choice and takes the request away from whoever has it.
 */
const assignmentInput = v.object({ assignedUtilisateurId: v.nullable(recordId()) });
const priorityInput = v.object({ priority: choice(ticketPriorities) });

/** What customers wrote to the platform, and the desk's answers. */
export const serviceClientDesk: Area = ({ get, post, put }) => {
  get(`${desk}/overview`, deskScope, ({ store, utilisateur }) => describeDesk(store, utilisateur.utilisateurId));

  get(`${desk}/conversations`, deskScope, ({ store, utilisateur, query }) => {
    const filters = parseInput(listQuery, query);
    // Permission comes before the caller's filters, so no filter can widen what is readable. The
    // sort puts the latest change first and comes after the conversion because it reads
    // dateModification from the converted row.
    const listed = listReadable(store, utilisateur)
      .filter((ticket) => isWanted(ticket, filters, utilisateur.utilisateurId))
      .map((ticket) => toTicketConversation(store, ticket))
      .sort((one, other) => Date.parse(other.dateModification) - Date.parse(one.dateModification));
    const found = searchRows(listed, filters.search, (row) => [row.title, row.externalEmail, row.externalDisplayName]);
    // Paging comes last, so that pages are cut from the rows that remain after filtering and
    // searching.
    return pageOf(found, query, 50).items;
  });
  get(`${desk}/conversations/:id/messages`, deskScope, (context) =>
    messagesOf(context.store, findTicket(context, "read").conversationId).map(toMessage),
  );
  post(`${desk}/conversations/:id/read`, deskScope, (context) => {
    const { conversationId } = findTicket(context, "read");
    // The last message counts as the newest, so this relies on messagesOf listing them oldest
    // first. Without messages the mark is 0.
    const readMessageId = messagesOf(context.store, conversationId).at(-1)?.messageId ?? 0;
    // The mark sits on the ticket, one for the whole desk and not one per agent.
    context.store(tickets).change(conversationId, { readMessageId });
    return { conversationId, utilisateurId: context.utilisateur.utilisateurId, readAt: now() };
  });
  post(`${desk}/conversations/:id/replies`, deskScope, (context) => {
    const { store, outbox, utilisateur, body } = context;
    const { conversationId, externalEmail, status } = findTicket(context, "reply");
    // Parsed before the mail goes out, so that an invalid body sends and stores nothing.
    const { content } = parseInput(messageInput, body);
    outbox.send({ to: externalEmail, subject: "Réponse du Service client de Brevantil", text: content });
    // A first answer opens a new request. Other statuses stay: a reply to a waiting request leaves
    // it waiting.
    if (status === "new") store(tickets).change(conversationId, { status: "open" });
    return toMessage(
      addMessage(store, conversationId, {
        utilisateurId: utilisateur.utilisateurId,
        kind: "emailReply",
        content,
        deliveryStatus: "sent",
      }),
    );
  });
  // Unlike a reply, a note sends no mail and leaves the status alone.
  post(`${desk}/conversations/:id/internal-notes`, deskScope, (context) => {
    const { conversationId } = findTicket(context, "internalNote");
    const { utilisateurId } = context.utilisateur;
    const { content } = parseInput(messageInput, context.body);
    return toMessage(addMessage(context.store, conversationId, { utilisateurId, kind: "internalNote", content }));
  });

  put(`${desk}/conversations/:id/assignment`, deskScope, (context) => {
    const { store, realtime, body } = context;
    const ticket = findTicket(context, "assign");
    const { assignedUtilisateurId } = parseInput(assignmentInput, body);
    // The assignee must be an active agent allowed to reply in this mailbox, the same people that
    // the assignees route lists. Null skips the check, since it assigns nobody.
    if (assignedUtilisateurId !== null && !listAgents(store, ticket.mailbox).includes(assignedUtilisateurId))
      throw invalidField("assignedUtilisateurId", "Cette personne ne répond pas à ces demandes.");
    // Only the assignee changes. A new request keeps its status, but the dispatcher stops offering
    // it because it is no longer unassigned.
    const assigned = store(tickets).change(ticket.conversationId, { assignedUtilisateurId });
    // Tells the new assignee only; nobody is told when a request is released.
    if (assignedUtilisateurId !== null) realtime.toUser(assignedUtilisateurId, "serviceClient:offerChanged");
    return toTicketConversation(store, assigned);
  });
  put(`${desk}/conversations/:id/status`, deskScope, (context) => {
    const ticket = findTicket(context, "manage");
    // The schema is built here because the allowed statuses depend on the mailbox, which is known
    // only once the ticket is found.
    const { status } = parseInput(v.object({ status: choice(statusesOf[ticket.mailbox]) }), context.body);
    return toTicketConversation(context.store, changeTicketStatus(context, ticket, status));
  });
  put(`${desk}/conversations/:id/priority`, deskScope, (context) => {
    const { conversationId } = findTicket(context, "manage");
    const { priority } = parseInput(priorityInput, context.body);
    return toTicketConversation(context.store, context.store(tickets).change(conversationId, { priority }));
  });

  get(`${desk}/assignees`, deskScope, ({ store, query }) =>
    listAgents(store, parseInput(mailboxQuery, query).mailbox).flatMap((utilisateurId) => {
      const person = store(utilisateurs).get(utilisateurId);
      // An agent record whose account can't be found is left out of the choice instead of failing
      // the whole list.
      if (!person) return [];
      return [{ utilisateurId, email: person.email, displayName: personName(person), roles: deskRolesOf(person) }];
    }),
  );
};

/** Contacts aren't handed out to anybody in particular: whoever manages them does. */
const permissionFor = (mailbox: Mailbox, action: Action): ServiceClientPermissionKey =>
  mailbox === "contact" ? `messages.contact.${action === "assign" ? "manage" : action}` : `messages.support.${action}`;

/**
 * Without a read permission for either mailbox the result is empty, not a refusal. The store's
 * order is kept, and the dispatcher picks the first match from it.
 */
export const listReadable = (store: Store, utilisateur: UserCaller["utilisateur"]) => {
  const granted = deskPermissionsOf(store, utilisateur);
  return store(tickets).where(({ mailbox }) => granted.includes(permissionFor(mailbox, "read")));
};

/**
 * An unknown id is refused before permissions are looked at, since the mailbox that decides them
 * comes from the ticket. For example, "assign" on a contact request asks for
 * messages.contact.manage, but on a support request for messages.support.assign. The id comes from
 * the path unless the caller passes one, as the macro routes do with an id from the body.
 */
export const findTicket = (
  { store, utilisateur, params }: RouteContext & UserCaller,
  action: Action,
  id: RecordId = params.id,
) => {
  const ticket = store(tickets).require(id, "Cette demande n’existe pas.");
  requireDeskPermission(store, utilisateur, permissionFor(ticket.mailbox, action));
  return ticket;
};

/** Who can answer what comes to a mailbox. */
const listAgents = (store: Store, mailbox: Mailbox) =>
  store(agents)
    .where(({ staffStatus, granted }) => staffStatus === "active" && granted.includes(permissionFor(mailbox, "reply")))
    .map(({ utilisateurId }) => utilisateurId);

/**
 * All conditions must hold together. If agent 4 asks for the queue "mine" and also for
 * assignedUtilisateurId 7, nothing matches.
 */
const isWanted = (
  ticket: Ticket,
  { queue, mailbox, status, priority, assignedUtilisateurId }: v.InferOutput<typeof listQuery>,
  ownId: number,
) => {
  if (queue === "mine" && ticket.assignedUtilisateurId !== ownId) return false;
  if (queue === "unassigned" && ticket.assignedUtilisateurId !== null) return false;
  // Compared with undefined, so that only a filter that was left out is ignored.
  if (assignedUtilisateurId !== undefined && ticket.assignedUtilisateurId !== assignedUtilisateurId) return false;
  // Pairs of wanted and actual value; a wanted value that is undefined lets any ticket pass.
  return [
    [mailbox, ticket.mailbox],
    [status, ticket.status],
    [priority, ticket.priority],
  ].every(([wanted, own]) => wanted === undefined || wanted === own);
};

/**
 * Loads the tickets once and derives each figure from that list. The figures overlap: a new
 * support request without an assignee counts in total, new and unassigned, and "mine" includes
 * requests that are already settled.
 */
const describeDesk = (store: Store, ownId: number): ServiceClientOverview => {
  const all = store(tickets).all();
  const count = (mailbox: Mailbox, matches: (ticket: Ticket) => boolean) =>
    all.filter((ticket) => ticket.mailbox === mailbox && matches(ticket)).length;
  const withStatus = (status: TicketStatus) => (ticket: Ticket) => ticket.status === status;
  const isUnread = (ticket: Ticket) => unreadIn(store, ticket) > 0;
  return {
    support: {
      total: count("support", () => true),
      new: count("support", withStatus("new")),
      unassigned: count("support", ({ assignedUtilisateurId }) => assignedUtilisateurId === null),
      mine: count("support", ({ assignedUtilisateurId }) => assignedUtilisateurId === ownId),
      open: count("support", withStatus("open")),
      waiting: count("support", withStatus("waiting")),
      resolved: count("support", withStatus("resolved")),
      closed: count("support", withStatus("closed")),
      unread: count("support", isUnread),
    },
    contact: {
      total: count("contact", () => true),
      new: count("contact", withStatus("new")),
      open: count("contact", withStatus("open")),
      processed: count("contact", withStatus("processed")),
      unread: count("contact", isUnread),
    },
    // No mailbox is read on this machine.
    syncConfigured: false,
    syncStates: mailboxes.map((mailbox) => ({ mailbox, lastSyncedAt: null, lastError: null, quarantinedCount: 0 })),
  };
};
