import * as v from "valibot";
import { recordId } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { emailDesignSchema, emailHtml, emailSubject, typedText } from "./template";

export const campaignStatusWords = {
  draft: "Brouillon",
  scheduled: ["Planifié", "info"],
  sending: ["En cours", "info"],
  sent: ["Envoyé", "good"],
  failed: ["Échec", "bad"],
  canceled: "Annulé",
} satisfies Words;

/** The recipients of a campaign without an audience. */
export const everybody = "Tous les opt-in";

export type MarketingCampaign = {
  campaignId: number;
  name: string;
  subject: string;
  /** Null for every opted-in contact. */
  audienceName: string | null;
  status: string;
  sentCount: number;
  totalRecipients: number;
  /** Percentages: 12.5 is 12.5 %. */
  openRate: number;
  clickRate: number;
  scheduledAt: string | null;
};

export const canSendCampaign = ({ status }: { status: string }) =>
  ["draft", "scheduled", "failed", "canceled"].includes(status);

/** The details of the refusal to send a campaign before there is any contact. */
export const noContacts = "noContacts";

/** A campaign keeps its own copy of the template’s content. */
export const campaignInputSchema = v.object({
  name: typedText(180),
  templateId: recordId(),
  audienceId: v.nullable(recordId()),
  subject: emailSubject,
  html: emailHtml,
  designJson: emailDesignSchema,
  variables: v.record(v.string(), v.unknown()),
});
export type CampaignInput = v.InferOutput<typeof campaignInputSchema>;

const invalidMoment = "Saisissez une date et une heure valides.";

/** YYYY-MM-DDTHH:MM, in the workspace’s time zone. */
export const scheduleInputSchema = v.object({
  scheduledAt: v.pipe(v.string(invalidMoment), v.isoDateTime(invalidMoment)),
});
export type ScheduleInput = v.InferOutput<typeof scheduleInputSchema>;
