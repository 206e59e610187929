import { isCvModelId } from "../records/cvModelIds";

/** A picture of the model's first page, at three times the size of A4 on screen. */
export const getModelThumbnail = (modelId: string) => {
  if (!isCvModelId(modelId)) throw new Error(`Aperçu PNG TASMIO introuvable pour le modèle ${modelId}.`);
  return { src: `/images/cv-models/${modelId}.png`, width: 2382, height: 3372 };
};
