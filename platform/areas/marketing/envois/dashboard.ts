/*
 * Gathers the figures of the marketing home page in one answer: contact counts, sending rates, the
 * eight newest campaigns and a daily chart. Rates come from the e-mails of campaigns and
 * automations together, through the same `measure` that the campaign list uses.
 */
import type { Area } from "@platform/core/area";
import { localDay, todayIn } from "@/core/values/timeZones";
import type { MarketingDashboard } from "@/modules/marketing/records/dashboard";
import { exclusionsOf, marketingContacts } from "../contacts/contactRecords";
import { mayRead } from "../scopes";
import { listCampaigns } from "./campaigns";
import { marketingEmails, type StoredEmail } from "./envoiRecords";
import { measure } from "./measure";
import { listQueue } from "./queue";

export const dashboardRoutes: Area = ({ get }) => {
  get("/api/marketing/dashboard", mayRead, ({ own, espace }): MarketingDashboard => {
    const contacts = own(marketingContacts).all();
    const unsubscribed = contacts.filter(exclusionsOf(own));
    const emails = own(marketingEmails).all();
    return {
      dashboard: {
        contacts: contacts.length,
        optInContacts: contacts.length - unsubscribed.length,
        unsubscribedContacts: unsubscribed.length,
        // One that waits for another attempt is among the failures.
        queuedEmails: listQueue(own).filter(({ status }) => status === "queued").length,
        ...measure(emails),
      },
      campaigns: listCampaigns(own, espace.fuseauHoraire).slice(0, 8),
      performance: countByDay(emails, espace.fuseauHoraire),
      activity: [],
    };
  });
};

const dayLabel = new Intl.DateTimeFormat("fr-FR", { day: "numeric", month: "short", timeZone: "UTC" });

/** The last thirty days of the workspace’s calendar, today last. */
const countByDay = (emails: readonly StoredEmail[], timeZone: string) => {
  // A day without a time parses as midnight UTC, so steps of 86,400,000 ms land on calendar days
  // whatever the workspace’s clock changes. Index 29 is today and index 0 is twenty-nine days ago.
  const today = Date.parse(todayIn(timeZone));
  const dates = Array.from({ length: 30 }, (_, index) => new Date(today - (29 - index) * 86_400_000));
  const points = new Map(
    dates.map((date) => [date.toISOString().slice(0, 10), { period: dayLabel.format(date), sent: 0, failed: 0 }]),
  );
  for (const { status, attemptedAt } of emails) {
    const point = attemptedAt && points.get(localDay(attemptedAt, timeZone));
    // The status is also the name of the counter. An e-mail outside the thirty days finds no point
    // and is skipped.
    if (point && status !== "queued") point[status] += 1;
  }
  return [...points.values()];
};
