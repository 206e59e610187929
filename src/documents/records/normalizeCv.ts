/*
 * Builds a complete CV by laying stored values over the defaults of its model. normalizeCv settles
 * the content and the model id first, because both the render settings and the layout depend on
 * them. completeLayout then chooses, field by field, between the stored layout and the model's,
 * and leaves the final clean-up to normalizeCvLayout. buildPayloadFromCv wraps the same result for
 * storage or sending.
 */
import { isPlainObject } from "@/core/values/isPlainObject";
import { resolveActiveSections } from "./activeSections";
import { type Cv, type CvContent, defaultCvContent, type StoredCv } from "./cv";
import { buildModelDefaultLayout, getModelDefaultRender } from "./cvDefaults";
import { normalizeCvLayout } from "./cvLayout";
import { type CvModelId, defaultCvModelId, resolveCvModelId } from "./cvModelIds";
import { mergeCvRender } from "./cvRender";

const completeLayout = (stored: StoredCv["layout"], modelId: CvModelId, content: CvContent) => {
  // Needed before the model's layout, which is built for this set of sections.
  const sectionsActives = resolveActiveSections(stored?.sectionsActives, content);
  const model = buildModelDefaultLayout(modelId, sectionsActives);
  const { ordreSection, placementSections } = stored ?? {};
  // The fields named after the two spreads override them, since an empty stored order or placement
  // must not hide the model's. A blank stored title does hide the model's, and buildSectionTitles
  // then puts the generic one in its place.
  return normalizeCvLayout(
    {
      ...model,
      ...stored,
      sectionsActives,
      ordreSection: Array.isArray(ordreSection) && ordreSection.length > 0 ? ordreSection : model.ordreSection,
      // A stored placement replaces the model's whole: the two are never mixed.
      placementSections: Object.keys(placementSections ?? {}).length > 0 ? placementSections : model.placementSections,
      titresSections: { ...model.titresSections, ...stored?.titresSections },
      sectionColumns: { ...model.sectionColumns, ...stored?.sectionColumns },
      margins: stored?.margins ?? model.margins,
    },
    content,
  );
};

/** Completes a stored or half-built CV with its model's defaults. Unknown keys are kept. */
export const normalizeCv = (cv: StoredCv, defaultModelId: string = defaultCvModelId): Cv => {
  if (!isPlainObject(cv.content)) throw new Error("Le contenu du CV est absent ou invalide.");
  // Only absent fields take the default: a stored null stays null.
  const content = { ...defaultCvContent, ...cv.content };
  const modelCv = resolveCvModelId(cv.modelCv, defaultModelId);
  return {
    ...cv,
    modelCv,
    content,
    render: mergeCvRender(cv.render, getModelDefaultRender(modelCv)),
    layout: completeLayout(cv.layout, modelCv, content),
  };
};

/** The body under which a CV is stored or sent. */
export const buildPayloadFromCv = (cv?: StoredCv | null) => {
  if (!cv) throw new Error("CV manquant");
  // Checked here because normalizeCv would silently fill a missing render with the model's
  // defaults.
  if (!cv.render) throw new Error(`CV.render manquant pour cv id=${cv.id}`);
  return { cv: normalizeCv(cv) };
};
