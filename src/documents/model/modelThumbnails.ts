import { isCvModelId } from "../records/cvModelIds";
import type { TasmioDocumentType } from "../records/tasmioDocument";

/** A picture of the model's first page, at three times the size of A4 on screen. */
export const getModelThumbnail = (modelId: string) => {
  if (!isCvModelId(modelId)) throw new Error(`Aperçu PNG TASMIO introuvable pour le modèle ${modelId}.`);
  return { src: `/images/cv-models/${modelId}.png`, width: 2382, height: 3372 };
};

/** The same page at the size of A4 on screen, for pages that show many models. Letters and job requests have one too. */
export const getCataloguePicture = (type: "cv" | TasmioDocumentType, model: string) => ({
  src: `/catalogue/tasmio/${type}/${model}.png`,
  width: 794,
  height: 1123,
});
