/*
 * Serves a workspace's sending history and its waiting queue, and lets a member push that queue at
 * once. Both lists read the same stored e-mails: an attempt time puts one in the history, a due
 * time puts it in the queue, so a refused e-mail awaiting its next try can show in both. The
 * processing route only moves due times, then leaves the sending to the scheduler's routine.
 */
import type { Area } from "@platform/core/area";
import { now } from "@platform/core/time";
import { frenchTime } from "@/core/values/frenchDates";
import { type MarketingEmailLog, type MarketingQueueItem, mostSendings } from "@/modules/marketing/records/sending";
import { mayChange, mayRead } from "../scopes";
import { campaigns, marketingEmails } from "./envoiRecords";
import { listQueue, personalize } from "./queue";
import { sendWhatIsDue } from "./scheduler";

export const logRoutes: Area = ({ get, post }) => {
  get("/api/marketing/logs", mayRead, ({ own, espace }): MarketingEmailLog[] =>
    own(marketingEmails)
      .all()
      .flatMap(({ attemptedAt, ...email }) => (attemptedAt ? [{ ...email, attemptedAt }] : []))
      .sort((one, other) => Date.parse(other.attemptedAt) - Date.parse(one.attemptedAt))
      .slice(0, mostSendings)
      .map(({ emailId, recipient, subject, status, attemptedAt, errorMessage }) => ({
        emailLogId: emailId,
        email: recipient.email,
        subject,
        status,
        createdAt: frenchTime(attemptedAt, espace.fuseauHoraire),
        errorMessage,
      })),
  );

  // The subject is merged afresh, without the body, because the stored one is empty until a first
  // attempt. The stored one serves when the template is gone.
  get("/api/marketing/queue", mayRead, (context): MarketingQueueItem[] =>
    listQueue(context.own)
      .sort((one, other) => Date.parse(one.dueAt) - Date.parse(other.dueAt))
      .slice(0, mostSendings)
      .map((email) => ({
        emailQueueId: email.emailId,
        toEmail: email.recipient.email,
        subject: personalize(context, email, { needsBody: false })?.subject ?? email.subject,
        status: email.status,
        scheduledAt: frenchTime(email.dueAt, context.espace.fuseauHoraire),
        attempts: email.attempts,
      })),
  );

  // Failed e-mails are tried again at once; what is scheduled for later keeps its time.
  post("/api/marketing/queue/process", mayChange, (context) => {
    const { own } = context;
    for (const { emailId, campaignId, status } of listQueue(own)) {
      // Only a campaign that is found and has no start time gives true, so its failed e-mails keep
      // their due time.
      const isRescheduled = own(campaigns).get(campaignId)?.startedAt === null;
      if (status === "failed" && !isRescheduled) own(marketingEmails).change(emailId, { dueAt: now() });
    }
    // This shares the scheduler's time budget without resetting it; what doesn't fit stays due for
    // a later turn.
    sendWhatIsDue(context);
  });
};
