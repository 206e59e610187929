/** The two addresses at which customers write to the platform's service desk. */
export const mailboxes = ["support", "contact"] as const;
export type Mailbox = (typeof mailboxes)[number];
