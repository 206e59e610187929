import * as v from "valibot";
import { recordId, trimmedText, wholeNumber } from "@/core/records/inputs";
import { crmActivityStatuses } from "./activity";
import { crmPartnerTypes } from "./contact";
import { crmOpportunityStages } from "./opportunity";

const digits = v.pipe(v.string(), v.digits(), v.toNumber());
const id = v.pipe(digits, recordId());
const flag = v.picklist(["true", "false"]);
const paging = { limit: v.pipe(digits, wholeNumber(1, 100)), offset: v.pipe(digits, wholeNumber(0, 1_000_000)) };

export const crmRecordPageSize = 50;

/** The filters of the opportunities and of the activities. */
export const crmRecordQuerySchema = v.partial(
  v.object({
    search: trimmedText(180),
    partnerId: id,
    pipelineId: id,
    assigneA: id,
    stage: v.picklist(crmOpportunityStages),
    activityStatus: v.picklist(crmActivityStatuses),
    overdue: flag,
    unattended: flag,
    ...paging,
  }),
);
export type CrmRecordQuery = v.InferOutput<typeof crmRecordQuerySchema>;

/** What the contacts are searched by. The platform reads it with the schema below. */
export type CrmPartnerFilters = {
  search?: string;
  type?: string;
  offset?: number;
  tag?: string;
  leadSource?: string;
};

export const crmPartnerListQuerySchema = v.partial(
  v.object({
    search: v.pipe(v.string(), v.trim()),
    tag: trimmedText(40),
    leadSource: trimmedText(120),
    type: v.pipe(v.string(), v.trim(), v.toLowerCase(), v.picklist(["", ...crmPartnerTypes])),
    ...paging,
  }),
);
