import * as v from "valibot";
import { optionalId, optionalText, wholeNumber } from "@/core/records/inputs";
import { boundedText, optionalEmail } from "./fields";

export const crmAutomationEvents = ["lead_created", "opportunity_created"] as const;
export type CrmAutomationEvent = (typeof crmAutomationEvents)[number];

export const crmAutomationRuleInputSchema = v.object({
  event: v.picklist(crmAutomationEvents),
  title: boundedText(2, 180),
  /** Seven days at most. */
  delayMinutes: wholeNumber(0, 10_080),
  active: v.boolean(),
});
export type CrmAutomationRuleInput = v.InferOutput<typeof crmAutomationRuleInputSchema>;
export type CrmAutomationRule = CrmAutomationRuleInput & { id: number };

export const crmCaptureAssignments = ["round_robin", "fixed", "unassigned"] as const;
export type CrmCaptureAssignment = (typeof crmCaptureAssignments)[number];

export const crmCaptureFormInputSchema = v.object({
  name: boundedText(2, 100),
  assignment: v.picklist(crmCaptureAssignments),
  fixedAssigneeId: optionalId,
});
export type CrmCaptureFormInput = v.InferOutput<typeof crmCaptureFormInputSchema>;
export type CrmCaptureForm = CrmCaptureFormInput & { id: number; active: boolean; submitted: number };

/** The only answer that ever holds the token of the form’s public address. */
export type CrmCaptureFormCreated = { form: CrmCaptureForm; token: string };

/** Switches a form or a rule on or off. */
export const crmActivationSchema = v.object({ active: v.boolean() });

export const crmPublicSubmissionSchema = v.pipe(
  v.object({
    name: boundedText(2, 180),
    email: optionalEmail,
    telephone: v.pipe(optionalText(64), v.nullable(boundedText(3, 64))),
    company: optionalText(180),
    message: optionalText(2000),
    consent: v.literal(true, "Votre accord est nécessaire pour envoyer la demande."),
    /** Hidden from people: only a robot fills it in. */
    website: v.optional(v.literal("")),
  }),
  v.forward(
    v.check(({ email, telephone }) => Boolean(email || telephone), "Une coordonnée est requise."),
    ["email"],
  ),
);
export type CrmPublicSubmission = v.InferOutput<typeof crmPublicSubmissionSchema>;
