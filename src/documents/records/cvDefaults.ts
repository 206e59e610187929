/*
 * Expands the short preset of each CV model into a full default configuration, once, when the
 * module loads. `getModelDefaultConfig` returns that shared object itself and throws for an
 * unknown id, so its result is for reading only. The render and layout builders start from it and
 * return new objects that a CV can own.
 */
import { sortSectionKeys } from "./activeSections";
import type { ColumnSide, CvLayout } from "./cvLayout";
import { type CvModelId, cvRegistryModelIds, isCvModelId } from "./cvModelIds";
import { buildRenderPreset, type CvRender, mergeCvRender } from "./cvRender";
import { modelPresets } from "./modelPresets";
import { modelSectionTitles } from "./modelSectionTitles";
import { compactSections, cvSectionOrder, type SectionKey } from "./sectionKeys";

export type CvModelDefaultConfig = Readonly<
  Omit<CvLayout, "sectionsActives" | "ordreSousSection"> & { modelId: CvModelId; render: CvRender }
>;

const buildDefaultConfig = (modelId: CvModelId): CvModelDefaultConfig => {
  const {
    look,
    overrides,
    margins,
    twoColumnSections,
    firstSections,
    lastSections = [],
    leftSections,
  } = modelPresets[modelId];
  // Sections named in neither list go in the middle, in the general order. With the order A, B, C,
  // D, first C and last A, the result is C, B, D, A.
  const otherSections = cvSectionOrder.filter((key) => !firstSections.includes(key) && !lastSections.includes(key));
  // With `leftSections`, each section gets an explicit side, the right one unless it is listed.
  // Without it these pairs are dropped and `placementSections` stays empty.
  const placements = cvSectionOrder.map((key): [string, ColumnSide] => [
    key,
    leftSections?.includes(key) ? "leftAtoms" : "rightAtoms",
  ]);
  return {
    modelId,
    ordreSection: [...firstSections, ...otherSections, ...lastSections],
    placementSections: leftSections ? Object.fromEntries(placements) : {},
    titresSections: modelSectionTitles[modelId],
    sectionColumns: Object.fromEntries(compactSections.map((key) => [key, twoColumnSections.includes(key) ? 2 : 1])),
    margins,
    render: mergeCvRender(overrides, buildRenderPreset({ ...look, titleBold: true })),
  };
};

export const cvModelDefaultConfigs: Readonly<Record<string, CvModelDefaultConfig>> = Object.fromEntries(
  cvRegistryModelIds.map((modelId) => [modelId, buildDefaultConfig(modelId)]),
);

export const getModelDefaultConfig = (modelId: string) => {
  const config = isCvModelId(modelId) && cvModelDefaultConfigs[modelId];
  if (!config) throw new Error(`Configuration par défaut introuvable pour le modèle CV ${modelId}.`);
  return config;
};

/** A fresh copy, free to be changed. */
export const getModelDefaultRender = (modelId: string) => mergeCvRender(null, getModelDefaultConfig(modelId).render);

/**
 * `activeKeys` decides which sections are in the order, and the model decides their rank. Active
 * B, A with model order A, C, B gives A, B; active keys the model does not list, such as custom
 * sections, follow at the end. The other maps keep their entries for inactive sections too.
 */
export const buildModelDefaultLayout = (
  modelId: string,
  activeKeys: readonly SectionKey[],
): Omit<CvLayout, "sectionsActives"> => {
  const config = getModelDefaultConfig(modelId);
  // Each map is copied one level deep, so replacing an entry in one CV's layout does not reach the
  // shared configuration.
  return {
    ordreSection: sortSectionKeys(activeKeys, config.ordreSection),
    ordreSousSection: {},
    placementSections: { ...config.placementSections },
    titresSections: { ...config.titresSections },
    sectionColumns: { ...config.sectionColumns },
    margins: { ...config.margins },
  };
};
