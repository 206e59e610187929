import { expect, test } from "vitest";
import { countPendingContacts, formatAudience, formatCampaignDate, formatRate, listPeriods } from "./dashboardRules";

const pending = (optInContacts: number, unsubscribedContacts: number) =>
  countPendingContacts({ contacts: 100, optInContacts, unsubscribedContacts });

test("pending contacts are the rest, and a rate is rounded half up", () => {
  expect(pending(60, 10)).toBe(30);
  expect(formatRate(2.25)).toBe("2,3\u00a0%");
});

test.for<[string, () => unknown]>([
  ["marketing_dashboard_contact_distribution_invalid", () => pending(80, 30)],
  ["marketing_dashboard_percentage_invalid", () => formatRate(Number.NaN)],
  ["marketing_campaign_date_invalid", () => formatCampaignDate("demain", "UTC")],
  ["marketing_campaign_7_audience_name_empty", () => formatAudience({ campaignId: 7, audienceName: " " })],
  [
    "marketing_performance_1_period_empty",
    () => listPeriods(["1 mai", " "].map((period) => ({ period, sent: 0, failed: 0 }))),
  ],
])("refuses with %s", ([code, show]) => expect(show).toThrow(code));
