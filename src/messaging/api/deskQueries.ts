/*
 * Turns the filters of the service desk's conversation list and of the macro search into query
 * strings. Both builders pick their fields by name, so an extra property on the object never
 * reaches the URL, and both leave the dropping of nulls to one shared helper.
 */
import type { Mailbox } from "../records/mailboxes";
import type { MacroScope, TicketPriority, TicketStatus } from "../records/serviceClient";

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

/** A query string without the null parameters. */
const queryOf = (parameters: Record<string, string | number | null>) =>
  new URLSearchParams(
    Object.entries(parameters).flatMap(([name, value]) => (value === null ? [] : [[name, String(value)]])),
  ).toString();

/**
 * Only null removes a parameter: an empty `search` still gives `search=` and an `offset` of 0
 * gives `offset=0`.
 */
export const buildServiceClientConversationQuery = ({
  queue,
  search,
  limit,
  offset,
  mailbox,
  status,
  priority,
  assignedUtilisateurId,
}: ServiceClientConversationFilter) =>
  queryOf({ queue, search, limit, offset, mailbox, status, priority, assignedUtilisateurId });

export const macroSearchQuery = ({ search, scope, conversationId }: MacroSearch) =>
  queryOf({ search, scope, conversationId });
