/*
 * Types the criteria for searching tickets and macros. Every key is required, so a choice left
 * open is written as null, not omitted.
 */
import type { Mailbox } from "./mailboxes";
import type { MacroScope, TicketPriority, TicketStatus } from "./serviceClient";

export type ServiceClientConversationFilter = {
  queue: string;
  search: string;
  limit: number;
  offset: number;
  mailbox: Mailbox | null;
  status: TicketStatus | null;
  priority: TicketPriority | null;
  assignedUtilisateurId: number | null;
};

export type MacroSearch = { search: string; scope: MacroScope | null; conversationId: number | null };
