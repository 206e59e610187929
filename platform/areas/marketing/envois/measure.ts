/*
 * Turns a list of stored e-mails into counts and percentages, with 0 where there is nothing to
 * divide by.
 */
import type { StoredEmail } from "./envoiRecords";

const percent = (part: number, whole: number) => (whole === 0 ? 0 : (100 * part) / whole);

/** An e-mail counts once, however often it is tried, opened or clicked. */
export const measure = (emails: readonly StoredEmail[]) => {
  const sent = emails.filter(({ status }) => status === "sent");
  const failedEmails = emails.filter(({ status }) => status === "failed").length;
  const openEvents = sent.filter(({ openedAt }) => openedAt).length;
  // With 8 sent, 2 failed and 4 opened, openRate is 4 of 8, 50, and failureRate is 2 of 10, 20.
  return {
    sentEmails: sent.length,
    failedEmails,
    openEvents,
    openRate: percent(openEvents, sent.length),
    clickRate: percent(sent.filter(({ clickedAt }) => clickedAt).length, sent.length),
    failureRate: percent(failedEmails, sent.length + failedEmails),
  };
};
