import { formatDate } from "@/ui/format";
import { formatMarketingInteger, formatMarketingPercent } from "../frame/marketingFormat";
import { everybody, type MarketingCampaign } from "../records/campaign";
import type { MarketingDashboard } from "../records/dashboard";

// The dashboard refuses an answer that makes no sense, where a list would show it as it comes.

export const requireLists = (answer: MarketingDashboard) => {
  for (const name of ["campaigns", "performance", "activity"] as const)
    if (!Array.isArray(answer[name])) throw new Error(`marketing_dashboard_${name}_invalid`);
  return answer;
};

type Contacts = Pick<MarketingDashboard["dashboard"], "contacts" | "optInContacts" | "unsubscribedContacts">;

export const countPendingContacts = ({ contacts, optInContacts, unsubscribedContacts }: Contacts) => {
  const pending = contacts - optInContacts - unsubscribedContacts;
  if (pending < 0) throw new Error("marketing_dashboard_contact_distribution_invalid");
  return pending;
};

export const formatCount = (count: number) => {
  if (!Number.isFinite(count)) throw new Error("marketing_dashboard_number_invalid");
  return formatMarketingInteger(count);
};

/** "12,5 %", with a space that doesn’t break. */
export const formatRate = (rate: number) => {
  if (!Number.isFinite(rate)) throw new Error("marketing_dashboard_percentage_invalid");
  return formatMarketingPercent(rate);
};

export const formatCampaignDate = (scheduledAt: string | null, timeZone: string) => {
  if (scheduledAt === null) return "Non planifiée";
  if (Number.isNaN(Date.parse(scheduledAt))) throw new Error("marketing_campaign_date_invalid");
  return formatDate(scheduledAt, { timeZone });
};

export const formatAudience = ({
  campaignId,
  audienceName,
}: Pick<MarketingCampaign, "campaignId" | "audienceName">) => {
  if (audienceName?.trim() === "") throw new Error(`marketing_campaign_${campaignId}_audience_name_empty`);
  return audienceName ?? everybody;
};

export const listPeriods = (performance: MarketingDashboard["performance"]) =>
  performance.map(({ period }, index) => {
    if (!period.trim()) throw new Error(`marketing_performance_${index}_period_empty`);
    return period;
  });
