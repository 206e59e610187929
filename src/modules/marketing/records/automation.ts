import * as v from "valibot";
import { optionalText, recordId, wholeNumber } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { typedText } from "./template";

export const triggerKeys = [
  "welcome",
  "subscription_created",
  "subscription_expiring",
  "invoice_issued",
  "invoice_overdue",
] as const;
export type TriggerKey = (typeof triggerKeys)[number];

export const triggerWords = {
  welcome: "Bienvenue",
  subscription_created: "Post-abonnement",
  subscription_expiring: "Expiration abonnement",
  invoice_issued: "Facturation",
  invoice_overdue: "Relance facture",
} satisfies Words<TriggerKey>;

export const automationStatusWords = { active: ["Active", "good"], inactive: "Inactive" } satisfies Words;

export type MarketingAutomation = {
  automationId: number;
  name: string;
  triggerKey: string;
  stepsCount: number;
  runsCount: number;
  status: string;
};

const stepSchema = v.object({
  templateId: recordId(),
  stepOrder: wholeNumber(1, 100),
  delayMinutes: wholeNumber(0, 525_600),
  subject: optionalText(255),
  config: v.record(v.string(), v.unknown()),
});

export const automationInputSchema = v.object({
  name: typedText(180),
  description: optionalText(1000),
  triggerKey: v.picklist(triggerKeys),
  triggerFilters: v.record(v.string(), v.unknown()),
  status: v.literal("active"),
  steps: v.pipe(v.array(stepSchema), v.nonEmpty(), v.maxLength(100)),
});
export type AutomationInput = v.InferOutput<typeof automationInputSchema>;
