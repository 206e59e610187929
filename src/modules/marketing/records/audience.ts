import * as v from "valibot";
import { optionalText, recordId } from "@/core/records/inputs";
import type { Words } from "@/core/values/words";
import { typedText } from "./template";

export type MarketingAudience = {
  audienceId: number;
  name: string;
  description: string | null;
  audienceType: AudienceInput["audienceType"];
  /** Null for a dynamic audience. */
  staticContacts: number | null;
  status: string;
};

export const audienceFormSchema = v.object({
  name: typedText(180),
  description: optionalText(1000),
  audienceType: v.picklist(["static", "dynamic"], "Choisissez le type de l’audience."),
});

export const audienceTypeWords = {
  static: "Statique",
  dynamic: "Dynamique",
} satisfies Words<AudienceInput["audienceType"]>;

export const audienceStatusWords = { active: ["Active", "good"] } satisfies Words;

export const audienceInputSchema = v.object({
  ...audienceFormSchema.entries,
  contactIds: v.array(recordId()),
  filters: v.record(v.string(), v.unknown()),
});
export type AudienceInput = v.InferOutput<typeof audienceInputSchema>;
