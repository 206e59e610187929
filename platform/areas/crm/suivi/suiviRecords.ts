import type { Own } from "@platform/core/own";
import { collection } from "@platform/core/store";
import type { CrmActivity } from "@/modules/crm/records/activity";
import { type CrmOpportunity, isClosedStage } from "@/modules/crm/records/opportunity";

// Names and the currency are looked up when a record is read.

export type StoredOpportunity = Omit<CrmOpportunity, "partnerName" | "assigneeName" | "currency"> & {
  pipelineId: number;
  espaceId: number;
};
export const opportunities = collection<StoredOpportunity>()("crmOpportunities", "id");

export type StoredActivity = Omit<CrmActivity, "partnerName" | "assigneeName" | "opportunityTitle"> & {
  espaceId: number;
};
export const activities = collection<StoredActivity>()("crmActivities", "id");

/** The open deals for which no action is planned. */
export const unattendedOpportunities = (own: Own) => {
  const planned = own(activities).where({ activityStatus: "planned" });
  const attended = new Set(planned.map(({ opportunityId }) => opportunityId));
  return own(opportunities).where(({ id, stage }) => !isClosedStage(stage) && !attended.has(id));
};
