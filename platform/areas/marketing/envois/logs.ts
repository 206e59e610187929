import type { Area } from "@platform/core/area";
import { localTime } from "@platform/core/calendar/timeZones";
import { now } from "@platform/core/time";
import type { MarketingEmailLog, MarketingQueueItem } from "@/modules/marketing/records/sending";
import { mayChange, mayRead } from "../scopes";
import { campaigns, marketingEmails } from "./envoiRecords";
import { listQueue, personalize } from "./queue";
import { sendWhatIsDue } from "./scheduler";

/** Neither list has pages: the log gives its latest lines, the queue its next ones. */
const mostRows = 1000;

export const logRoutes: Area = ({ get, post }) => {
  get("/api/marketing/logs", mayRead, ({ own, espace }): MarketingEmailLog[] =>
    own(marketingEmails)
      .all()
      .flatMap(({ attemptedAt, ...email }) => (attemptedAt ? [{ ...email, attemptedAt }] : []))
      .sort((one, other) => Date.parse(other.attemptedAt) - Date.parse(one.attemptedAt))
      .slice(0, mostRows)
      .map(({ emailId, recipient, subject, status, attemptedAt, errorMessage }) => ({
        emailLogId: emailId,
        email: recipient.email,
        subject,
        status,
        createdAt: formatIn(attemptedAt, espace.fuseauHoraire),
        errorMessage,
      })),
  );

  get("/api/marketing/queue", mayRead, (context): MarketingQueueItem[] =>
    listQueue(context.own)
      .sort((one, other) => Date.parse(one.dueAt) - Date.parse(other.dueAt))
      .slice(0, mostRows)
      .map((email) => ({
        emailQueueId: email.emailId,
        toEmail: email.recipient.email,
        subject: personalize(context, email)?.subject ?? email.subject,
        status: email.status,
        scheduledAt: formatIn(email.dueAt, context.espace.fuseauHoraire),
        attempts: email.attempts,
      })),
  );

  // Failed e-mails are tried again at once; what is scheduled for later keeps its time.
  post("/api/marketing/queue/process", mayChange, (context) => {
    const { own } = context;
    for (const { emailId, campaignId, status } of listQueue(own)) {
      const isRescheduled = own(campaigns).get(campaignId)?.startedAt === null;
      if (status === "failed" && !isRescheduled) own(marketingEmails).change(emailId, { dueAt: now() });
    }
    sendWhatIsDue(context);
  });
};

/** "01/03/2026 09:30": the page shows these dates as they come. */
const formatIn = (moment: string, timeZone: string) =>
  localTime(moment, timeZone).replace(/^(\d+)-(\d+)-(\d+)T(\d+:\d+).*/, "$3/$2/$1 $4");
