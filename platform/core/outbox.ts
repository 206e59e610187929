import { collection, type RecordId, type Store } from "./store";

export type Email = { emailId: number; to: string; subject: string; text: string; html?: string; sentAt: string };

const emails = collection<Email>()("emails", "emailId");

export type Outbox = ReturnType<typeof openOutbox>;

/** E-mails are stored, not sent: a person reads them at /outbox, a test through `lastTo`. */
export const openOutbox = (store: Store) => ({
  send: (email: Omit<Email, "emailId" | "sentAt">) => store(emails).add({ ...email, sentAt: new Date().toISOString() }),
  all: () => store(emails).all().reverse(),
  get: (id: RecordId) => store(emails).get(id),
  lastTo: (address: string) => store(emails).where({ to: address }).at(-1),
});
