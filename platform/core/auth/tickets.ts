/*
 * Keeps expiring records that are reached through a random key. `open` stores the key's hash and
 * hands the key itself back, so this is the only moment to pass it on. `find` hashes a presented
 * key and matches it within one kind, then supplies the `ticketId` that `change` and `close` take.
 */
import { collection, type Store } from "../store";
import { inMinutes, isPast } from "../time";
import { hashSecret, newSecret } from "./secrets";

type Ticket = { ticketId: number; kind: string; keyHash: string; expiration: string; content: unknown };
const tickets = collection<Ticket>()("tickets", "ticketId");

/** Data behind a secret key that expires: an e-mailed link, a sign-in challenge. Only the key's hash is stored. */
export const ticketsOf = <Content extends object>(kind: string, validMinutes: number) => ({
  open: (store: Store, content: Content) => {
    const key = newSecret();
    const { expiration } = store(tickets).add({
      kind,
      keyHash: hashSecret(key),
      expiration: inMinutes(validMinutes),
      content,
    });
    return { key, expiration };
  },
  find: (store: Store, key: string | undefined) => {
    const ticket = store(tickets).find({ kind, keyHash: hashSecret(key ?? "") });
    return ticket && !isPast(ticket.expiration) ? { ...ticket, content: ticket.content as Content } : undefined;
  },
  // Replaces the content but leaves the expiration, so updating a ten-minute ticket doesn't
  // prolong it.
  change: (store: Store, ticketId: number, content: Content) => void store(tickets).change(ticketId, { content }),
  close: (store: Store, ticketId: number) => store(tickets).remove(ticketId),
});
