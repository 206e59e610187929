import type { MarketingCampaign } from "./campaign";

export type MarketingDashboard = {
  dashboard: {
    contacts: number;
    optInContacts: number;
    unsubscribedContacts: number;
    sentEmails: number;
    queuedEmails: number;
    openEvents: number;
    failedEmails: number;
    /** Percentages: 12.5 is 12.5 %. */
    openRate: number;
    clickRate: number;
    failureRate: number;
  };
  campaigns: MarketingCampaign[];
  /** One point a day, in the order to show. */
  performance: { period: string; sent: number; failed: number }[];
  activity: unknown[];
};
