import type { Email } from "@platform/core/outbox";

type Message = Omit<Email, "emailId" | "sentAt">;
export type Mailbox = { send: (email: Message) => unknown };

/** Always refused, so that a failure can be seen. */
export const failingAddress = "echec@exemple.test";

/** Simulates the SMTP server: the e-mail goes to the outbox. Gives the server’s error, or null. */
export const transmit = (outbox: Mailbox, email: Message) => {
  if (email.to === failingAddress) return "SMTP 450 : la boîte du destinataire est indisponible.";
  outbox.send(email);
  return null;
};
