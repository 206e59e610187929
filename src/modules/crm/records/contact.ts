import * as v from "valibot";
import type { CrmPartnerInput } from "@/business/partenaires/records/crmPartner";
import { type BusinessPartner, partnerTypeSchema } from "@/business/references/records/partner";
import { optionalText, requiredText } from "@/core/records/inputs";
import type { CrmCustomFieldValues } from "./customField";
import { optionalEmail } from "./fields";
import type { CrmAssignment } from "./member";

export const crmPartnerTypes = partnerTypeSchema.options;

export const contactsPageSize = 50;

/** A shared business partner, with what the CRM knows of it. */
export type CrmPartner = BusinessPartner &
  CrmPartnerInput &
  CrmAssignment & {
    leadSource: string | null;
    tags: string[];
    customFields: CrmCustomFieldValues;
    /** The sum of its open opportunities, in the workspace’s currency. */
    opportunityAmount: number;
    revision: string;
  };

const tooManyTags = "Utilisez au maximum 20 tags de 40 caractères.";

export const crmQualificationInputSchema = v.object({
  leadSource: optionalText(120),
  tags: v.pipe(
    v.array(v.pipe(v.string(), v.trim(), v.nonEmpty())),
    v.check((tags) => tags.length <= 20 && tags.every((tag) => tag.length <= 40), tooManyTags),
  ),
});
export type CrmQualificationInput = v.InferOutput<typeof crmQualificationInputSchema>;

export const crmInterlocutorInputSchema = v.object({
  name: requiredText(160),
  role: optionalText(120),
  email: optionalEmail,
  telephone: optionalText(64),
  mobile: optionalText(64),
  isPrimary: v.boolean(),
});
export type CrmInterlocutorInput = v.InferOutput<typeof crmInterlocutorInputSchema>;

/** A person to reach at a contact. */
export type CrmInterlocutor = CrmInterlocutorInput & { id: number; partnerId: number; revision: string };
