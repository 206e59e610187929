import * as v from "valibot";
import { emailFormat, recordId, requiredText } from "@/core/records/inputs";
import { partnerCreateSchema } from "../../references/records/partner";

export const crmPartnerStatuses = ["new", "qualified", "active", "inactive", "archived"] as const;
export type CrmPartnerStatus = (typeof crmPartnerStatuses)[number];

const emailOrNull = v.nullable(v.pipe(v.string(), v.maxLength(180), emailFormat));

/** The body with which the CRM creates or changes a contact. */
export const crmPartnerInputSchema = v.strictObject({
  ...partnerCreateSchema.entries,
  email: emailOrNull,
  emailFacturation: emailOrNull,
  status: v.picklist(crmPartnerStatuses),
  /** The user id of the member in charge. */
  assigneA: v.nullable(recordId()),
  notes: v.nullable(requiredText(20_000)),
});
export type CrmPartnerInput = v.InferOutput<typeof crmPartnerInputSchema>;
