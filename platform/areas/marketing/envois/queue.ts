/*
 * Keeps each e-mail to send as a stored row and turns the rows that fall due into messages. A row
 * enters as queued; sendDueEmails picks it at its due time, merges its text from the template or
 * campaign as it stands then, and attempt transmits it and records the result. A null dueAt keeps
 * a row from being sent, whereas the status alone doesn't tell: a failed e-mail may still have a
 * retry ahead.
 */
import { espaces, utilisateurs } from "@platform/core/accounts";
import { hashSecret, newSecret } from "@platform/core/auth/secrets";
import type { Own } from "@platform/core/own";
import type { Services } from "@platform/core/services";
import { now } from "@platform/core/time";
import type { EmailContent } from "@/modules/marketing/records/template";
import { exclusionsOf } from "../contacts/contactRecords";
import { mergeEmail } from "../modeles/mergeEmail";
import { templates } from "../modeles/templateRecords";
import { composeEmail } from "./composeEmail";
import { automations, campaigns, marketingEmails, type StoredEmail } from "./envoiRecords";
import { type Mailbox, transmit } from "./simulatedTransport";

export type Mailer = Pick<Services, "store" | "origin"> & { own: Own; outbox: Mailbox };

export const emailLinksPath = "/api/marketing/public/emails";

/** For all workspaces together, in ms of a turn of the scheduler: other requests are answered meanwhile. */
export const sendingTime = { spent: 0, most: 200 };

/**
 * An e-mail refused at 10:00 is due again at 10:15, and if refused then, at 10:30; a third refusal
 * leaves dueAt null.
 */
const mostAttempts = 3;
const retryMinutes = 15;

export const minutesAfter = (moment: string, minutes: number) =>
  new Date(Date.parse(moment) + minutes * 60_000).toISOString();

export const enqueue = (own: Own, email: Pick<StoredEmail, "campaignId" | "step" | "recipient" | "dueAt">) =>
  own(marketingEmails).add({
    ...email,
    status: "queued",
    attempts: 0,
    attemptedAt: null,
    subject: "",
    errorMessage: null,
    tokenHash: null,
    links: [],
    openedAt: null,
    clickedAt: null,
  });

/** What is waiting to leave. The e-mails of somebody who has unsubscribed or been archived since are not. */
export const listQueue = (own: Own) => {
  const isExcluded = exclusionsOf(own);
  return own(marketingEmails)
    .all()
    .filter((email): email is StoredEmail & { dueAt: string } => email.dueAt !== null && !isExcluded(email.recipient));
};

/** The e-mail’s subject and, if needed, body for its recipient; null when its template has been deleted. */
export const personalize = (
  { own, store }: Pick<Mailer, "own" | "store">,
  { campaignId, step, recipient }: StoredEmail,
  { needsBody = true } = {},
) => {
  // With a step, the e-mail comes from an automation and its text from a template, which may be
  // gone; a campaign holds its own subject and html.
  const source = step ? own(automations).require(step.automationId) : own(campaigns).require(campaignId);
  const content = step ? own(templates).get(step.templateId) : own(campaigns).require(campaignId);
  if (!content) return null;
  return mergeEmail(
    { subject: step?.subject ?? content.subject, html: needsBody ? content.html : "" },
    {
      user: store(utilisateurs).get(source.authorId) ?? { nom: null, email: "" },
      espace: store(espaces).require(own.espaceId),
      contact: recipient,
    },
  );
};

/** Sends what is due while there is time. Consent is checked here, at the last moment, whatever queued the e-mail. */
export const sendDueEmails = (mailer: Mailer, at = now(), time = sendingTime) => {
  // Set back by what other workspaces have used: after 50 ms spent, the first update below gives
  // 50 plus the time taken here.
  const start = Date.now() - time.spent;
  const emails = mailer.own(marketingEmails);
  const isExcluded = exclusionsOf(mailer.own);
  for (const email of emails.where(({ dueAt }) => dueAt !== null && dueAt <= at)) {
    // Checked between e-mails, so the last one may overrun the budget. The rest keep their due
    // time and are picked up later.
    if (time.spent >= time.most) return;
    const content = isExcluded(email.recipient) ? null : personalize(mailer, email);
    // Without content, an e-mail that was never tried is removed, while one already tried stays in
    // the history as failed, with no further try.
    if (content) attempt(mailer, email, content, at);
    else if (email.attempts === 0) emails.remove(email.emailId);
    else emails.change(email.emailId, { status: "failed", dueAt: null });
    time.spent = Date.now() - start;
  }
};

const attempt = ({ own, store, outbox, origin }: Mailer, email: StoredEmail, content: EmailContent, at: string) => {
  // The links carry the token and the row keeps only its hash. Each attempt draws a new token, so
  // the stored hash matches the latest message.
  const token = newSecret();
  const senderName = store(espaces).require(own.espaceId).nom;
  const { links, ...body } = composeEmail(content, senderName, `${origin()}${emailLinksPath}/${token}`);
  const errorMessage = transmit(outbox, { to: email.recipient.email, subject: content.subject, ...body });
  const attempts = email.attempts + 1;
  own(marketingEmails).change(email.emailId, {
    status: errorMessage ? "failed" : "sent",
    dueAt: errorMessage && attempts < mostAttempts ? minutesAfter(at, retryMinutes) : null,
    attempts,
    attemptedAt: at,
    subject: content.subject,
    errorMessage,
    tokenHash: hashSecret(token),
    links,
  });
};
