import * as v from "valibot";
import { recordId, requiredText, wholeNumber } from "@/core/records/inputs";
import { boundedText } from "./fields";
import { crmOpportunityStages } from "./opportunity";

export const crmPipelineInputSchema = v.object({ name: boundedText(2, 100) });
export type CrmPipelineInput = v.InferOutput<typeof crmPipelineInputSchema>;

export const crmPipelineStageInputSchema = v.object({
  /** The category of the column. */
  stage: v.picklist(crmOpportunityStages),
  label: requiredText(80),
  position: wholeNumber(1, 100),
});
export type CrmPipelineStageInput = v.InferOutput<typeof crmPipelineStageInputSchema>;

export type CrmPipelineStage = CrmPipelineStageInput & { id: number };
export type CrmPipeline = CrmPipelineInput & { id: number; isDefault: boolean; stages: CrmPipelineStage[] };

export const maxStages = 50;
const stageCount = `Un pipeline compte de 7 à ${maxStages} étapes.`;

export const crmPipelineStagesInputSchema = v.object({
  stages: v.pipe(
    v.array(v.object({ id: recordId(), ...crmPipelineStageInputSchema.entries })),
    v.minLength(7, stageCount),
    v.maxLength(maxStages, stageCount),
    v.check(
      (stages) =>
        new Set(stages.map(({ stage }) => stage)).size === crmOpportunityStages.length &&
        new Set(stages.map(({ id }) => id)).size === stages.length,
      "Chaque catégorie CRM doit rester représentée.",
    ),
  ),
});
export type CrmPipelineStagesInput = v.InferOutput<typeof crmPipelineStagesInputSchema>;
