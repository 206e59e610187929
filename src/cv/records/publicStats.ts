import * as v from "valibot";
import { answerParser, count, openObject } from "@/core/records/answers";
import { cvRegistryModelIds } from "@/documents/records/cvModelIds";

export const topModelCount = 3;

const publicStatsSchema = openObject({
  /** CVs, letters and job requests, in all workspaces. */
  totalDocuments: count,
  /** Three different models, the most downloaded first. */
  topDownloadedModels: v.pipe(
    v.array(v.picklist(cvRegistryModelIds)),
    v.length(topModelCount),
    v.check((models) => new Set(models).size === models.length),
  ),
});
export type TasmioPublicStats = v.InferOutput<typeof publicStatsSchema>;

export const parsePublicStats = answerParser(publicStatsSchema, (path) =>
  path.startsWith("data.topDownloadedModels")
    ? "Classement public des modèles TASMIO invalide."
    : "Compteur public TASMIO invalide.",
);
