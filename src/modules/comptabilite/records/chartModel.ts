import * as v from "valibot";
import { optionalText, requiredText, trimmedText } from "@/core/records/inputs";
import { accountPayloadSchema } from "./account";
import { metadataField } from "./fields";

/** A template of a chart of accounts. */
export type AccountingChartModel = {
  chartModelId: number;
  code: string;
  name: string;
  standard: string;
  version: string;
  accountCount: number;
  /** Supplied by the platform, not made by the workspace. */
  systemModel: boolean;
  active: boolean;
};

/** A model has no account ids: an account names its parent by code. */
const modelAccountSchema = v.object({
  ...v.pick(accountPayloadSchema, ["code", "name", "accountClass", "accountNature", "normalBalance"]).entries,
  parentCode: optionalText(32),
  reconciliationEnabled: v.optional(v.boolean(), false),
  partnerRequired: v.optional(v.boolean(), false),
});
export type ChartModelAccount = v.InferOutput<typeof modelAccountSchema>;

export const chartModelDefinitionSchema = v.object({
  code: requiredText(64),
  name: requiredText(180),
  standard: requiredText(32),
  version: requiredText(32),
  description: v.nullish(trimmedText(2000), ""),
  active: v.optional(v.boolean(), true),
  accounts: v.pipe(v.array(modelAccountSchema), v.maxLength(3000, "Un modèle accepte 3 000 comptes au plus.")),
  metadata: v.nullish(metadataField, {}),
});
export type AccountingChartModelDefinition = v.InferOutput<typeof chartModelDefinitionSchema>;

// These two are sent as typed: the platform fills in what is left empty, and checks the model that results.

export const chartModelVersionSchema = v.object({ version: v.string(), description: v.string() });
export type ChartModelVersion = v.InferOutput<typeof chartModelVersionSchema>;

export const chartModelCopySchema = v.object({
  code: v.string(),
  name: v.string(),
  ...chartModelVersionSchema.entries,
});
export type ChartModelCopy = v.InferOutput<typeof chartModelCopySchema>;
