import { collection, type RecordId, type Store } from "./store";
import { now } from "./time";

export type Email = {
  emailId: number;
  to: string;
  subject: string;
  text: string;
  hasMarkup?: boolean;
  html?: string;
  sentAt: string;
};

const emails = collection<Email>()("emails", "emailId");

export type Outbox = ReturnType<typeof openOutbox>;

/** E-mails are stored, not sent: a person reads them at /outbox, a test through `lastTo`. */
export const openOutbox = (store: Store) => {
  const pathOf = (emailId: number) => `emails/${emailId}.html`;
  /** The markup can hold pictures, and is stored apart: after a restart the first e-mail has to read all the records. */
  const withMarkup = (email: Email): Email => ({
    ...email,
    get html() {
      return store.files.get(pathOf(email.emailId))?.content.toString();
    },
  });
  const all = () => store(emails).all().reverse().map(withMarkup);

  return {
    send: ({ html, ...email }: Omit<Email, "emailId" | "hasMarkup" | "sentAt">) => {
      const { emailId } = store(emails).add({ ...email, hasMarkup: Boolean(html), sentAt: now() });
      if (html) store.files.put(pathOf(emailId), { type: "text/html", content: Buffer.from(html) });
    },
    all,
    get: (id: RecordId) => all().find(({ emailId }) => emailId === Number(id)),
    lastTo: (address: string) => all().find(({ to }) => to === address),
  };
};
