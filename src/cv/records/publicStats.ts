import { isPlainObject } from "@/core/records/checks";
import { type CvModelId, isCvModelId } from "@/documents/records/cvModelIds";

export type TasmioPublicStats = {
  /** CVs, letters and job requests, in all workspaces. */
  totalDocuments: number;
  /** Three different models, the most downloaded first. */
  topDownloadedModels: CvModelId[];
};

export const topModelCount = 3;

export const parsePublicStats = (answer: unknown): TasmioPublicStats => {
  const { totalDocuments, topDownloadedModels: models } = isPlainObject(answer) ? answer : {};
  if (typeof totalDocuments !== "number" || !Number.isSafeInteger(totalDocuments) || totalDocuments < 0)
    throw new Error("Compteur public TASMIO invalide.");
  if (
    !Array.isArray(models) ||
    models.length !== topModelCount ||
    new Set(models).size !== topModelCount ||
    !models.every(isCvModelId)
  )
    throw new Error("Classement public des modèles TASMIO invalide.");
  return { totalDocuments, topDownloadedModels: models };
};
