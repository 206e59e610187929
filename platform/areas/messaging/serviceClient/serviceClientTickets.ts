/*
 * Keeps the service desk's side of customer e-mails and turns it into what the desk's screens
 * show. A first e-mail opens a conversation, adds its message, then adds a ticket under the same
 * `conversationId`, so the texts live in the conversation and the handling in the ticket. Reading
 * goes the other way: `toTicketConversation` starts from a ticket and gathers its conversation,
 * messages, assigned agent and matching customer account.
 */
import { espaces, findByEmail, membres, personName, type Utilisateur, utilisateurs } from "@platform/core/accounts";
import { orRefuse } from "@platform/core/refusal";
import { collection, type Store } from "@platform/core/store";
import type { Mailbox } from "@/messaging/records/mailboxes";
import type { TicketConversation, TicketPriority, TicketStatus } from "@/messaging/records/serviceClient";
import { toMessagePreview } from "../messagesInbox";
import { addMessage, conversations, messagesOf, openConversation } from "../messagesThreads";

/** What the service desk keeps of a customer's e-mails, beside the conversation itself. */
export type Ticket = {
  conversationId: number;
  mailbox: Mailbox;
  externalEmail: string;
  externalDisplayName: string | null;
  status: TicketStatus;
  priority: TicketPriority | null;
  assignedUtilisateurId: number | null;
  tags: string[];
  /** The last of the customer's messages that somebody at the desk has read. */
  readMessageId: number;
  /**
   * Set while the status is a settled one, and null otherwise.
   */
  resolvedAt: string | null;
};
export const tickets = collection<Ticket>()("deskTickets", "conversationId");

type CustomerEmail = Pick<Ticket, "mailbox" | "externalEmail" | "externalDisplayName"> & {
  subject: string;
  content: string;
  dateCreation: string;
};

/** A customer writes to the desk for the first time. */
export const openTicket = (store: Store, email: CustomerEmail) => {
  // Splits the e-mail in two: subject, content and date go to the conversation, while what remains
  // in `sender` (mailbox, address and name) is spread into the ticket.
  const { subject, content, dateCreation, ...sender } = email;
  // Comes first because the message and the ticket both need its id. There are no participants:
  // the customer is known by the address on the ticket, not by an account.
  const { conversationId } = openConversation(store, {
    channel: "email",
    title: subject,
    participants: [],
    dateCreation,
  });
  addMessage(store, conversationId, {
    kind: "emailInbound",
    content,
    deliveryStatus: "received",
    externalEmail: sender.externalEmail,
    externalDisplayName: sender.externalDisplayName,
    dateCreation,
  });
  // `readMessageId` starts at 0, below the first message's id, so that the opening e-mail counts
  // as unread.
  return store(tickets).add({
    ...sender,
    conversationId,
    status: "new",
    priority: null,
    assignedUtilisateurId: null,
    tags: [],
    readMessageId: 0,
    resolvedAt: null,
  });
};

/** What the desk calls a ticket that needs nothing more. */
export const isSettled = ({ status }: Pick<Ticket, "status">) =>
  status === "resolved" || status === "closed" || status === "processed";

/**
 * Counts only what the customer sent, so the desk's own messages never show as unread. With
 * inbound messages 4 and 9 and `readMessageId` 4, the result is 1. This relies on later messages
 * having higher ids.
 */
export const unreadIn = (store: Store, { conversationId, readMessageId }: Ticket) =>
  messagesOf(store, conversationId).filter(
    ({ messageId, kind }) => kind === "emailInbound" && messageId > readMessageId,
  ).length;

export const toTicketConversation = (store: Store, ticket: Ticket): TicketConversation => {
  const { conversationId, mailbox, externalEmail, externalDisplayName, assignedUtilisateurId } = ticket;
  const { status, priority, tags } = ticket;
  const conversation = store(conversations).require(conversationId, "Cette demande n’existe plus.");
  const messages = messagesOf(store, conversationId);
  const agent = store(utilisateurs).get(assignedUtilisateurId);
  // Matched by address at each reading and not stored, so a customer who creates an account later
  // is recognised on their older tickets too.
  const customer = findByEmail(store, externalEmail);
  // Refuses a conversation without messages, since the preview needs a last one; `openTicket` adds
  // the first message before the ticket exists.
  return {
    conversationId,
    category: mailbox,
    origin: "email",
    mailbox,
    title: conversation.title,
    externalEmail,
    externalDisplayName,
    externalThreadId: `demande-${conversationId}`,
    status,
    priority,
    assignedUtilisateurId,
    assignedUtilisateurDisplayName: agent ? personName(agent) : null,
    matchedUtilisateur: customer ? describeCustomer(store, customer) : null,
    tags,
    lastMessage: toMessagePreview(orRefuse(messages.at(-1), "Cette demande est vide.")),
    unreadCount: unreadIn(store, ticket),
    attachmentCount: messages.reduce((count, { attachments }) => count + attachments.length, 0),
    dateCreation: conversation.dateCreation,
    dateModification: conversation.dateModification,
  };
};

/**
 * Looks through the memberships of all workspaces and keeps the active ones. A membership whose
 * workspace is no longer found yields an empty list, which `flatMap` drops.
 */
const describeCustomer = (store: Store, customer: Utilisateur) => ({
  utilisateurId: customer.utilisateurId,
  email: customer.email,
  displayName: personName(customer),
  statut: customer.statut,
  plan: null,
  espaces: store
    .acrossEspaces(membres)
    .where({ utilisateurId: customer.utilisateurId, status: "active" })
    .flatMap(({ espaceId }) => store(espaces).get(espaceId) ?? [])
    .map(({ espaceId, nom, verified }) => ({ espaceId, nomEspace: nom, verified })),
});
