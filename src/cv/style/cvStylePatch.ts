/*
 * Builds partial changes to a CV and merges them into it. The switch and reset functions change
 * nothing themselves: they return a patch made of model defaults, and mergeCvPatch turns it into a
 * new CV while the old one stays as it was. The three resets take separate fields of the render
 * and the layout, so one can be applied without disturbing the others.
 */
import { getVisibleSectionKeys } from "@/documents/records/activeSections";
import type { Cv, CvContent } from "@/documents/records/cv";
import { buildModelDefaultLayout, getModelDefaultConfig, getModelDefaultRender } from "@/documents/records/cvDefaults";
import { buildSectionTitles, type CvLayout } from "@/documents/records/cvLayout";
import type { CvModelId } from "@/documents/records/cvModelIds";
import type { CvRender } from "@/documents/records/cvRender";

export type CvStylePatch = {
  modelCv?: CvModelId;
  /**
   * A group may be given in part, as mergeCvPatch takes its other fields from the CV.
   */
  render?: { [Key in keyof CvRender]?: Partial<CvRender[Key]> };
  layout?: Partial<CvLayout>;
  content?: Partial<CvContent>;
};

/** A patch that depends on the CV is given as a function, which receives the latest one. */
export type UpdateCv = (patch: CvStylePatch | ((cv: Cv) => CvStylePatch)) => void;

export type CvTabProps = { cv: Cv; updateCv: UpdateCv };

/** The render's groups are merged field by field; a key of the layout or the content is replaced whole. */
export const mergeCvPatch = (cv: Cv, { modelCv, render, layout, content }: CvStylePatch): Cv => ({
  ...cv,
  modelCv: modelCv ?? cv.modelCv,
  render: render
    ? {
        ...cv.render,
        couleurCv: render.couleurCv ?? cv.render.couleurCv,
        background: render.background ?? cv.render.background,
        titles: { ...cv.render.titles, ...render.titles },
        dates: { ...cv.render.dates, ...render.dates },
        languages: { ...cv.render.languages, ...render.languages },
        spacing: { ...cv.render.spacing, ...render.spacing },
        typography: { ...cv.render.typography, ...render.typography },
      }
    : cv.render,
  layout: layout ? { ...cv.layout, ...layout } : cv.layout,
  content: content ? { ...cv.content, ...content } : cv.content,
});

/** Each model starts from the settings that it was designed with, and with the section titles that the person wrote. */
export const switchCvModel = (cv: Cv, modelCv: CvModelId): CvStylePatch => {
  const layout = buildModelDefaultLayout(modelCv, getVisibleSectionKeys(cv));
  // These titles belong to the model being left, so they must be read from cv.modelCv and not from
  // the new one.
  const formerTitles: Record<string, string> = buildSectionTitles(getModelDefaultConfig(cv.modelCv).titresSections);
  // A title equal to the former default is dropped and gives way to the new model's. One that
  // differs, or whose key has no former default, counts as the person's own and is spread last, so
  // it wins.
  const ownTitles = Object.entries(cv.layout.titresSections).filter(([key, title]) => title !== formerTitles[key]);
  const titresSections = { ...layout.titresSections, ...Object.fromEntries(ownTitles) };
  return { modelCv, render: getModelDefaultRender(modelCv), layout: { ...layout, titresSections } };
};

export const resetCvStyle = ({ modelCv }: Cv): CvStylePatch => {
  const { render, margins } = getModelDefaultConfig(modelCv);
  const { titles, spacing, typography } = render;
  // The margins are copied, so the CV does not hold the very object found in the model's
  // configuration.
  return { render: { titles, spacing, typography }, layout: { margins: { ...margins } } };
};

export const resetCvFormats = ({ modelCv }: Cv): CvStylePatch => {
  const { render, sectionColumns } = getModelDefaultConfig(modelCv);
  const { dates, languages } = render;
  return { render: { dates, languages }, layout: { sectionColumns: { ...sectionColumns } } };
};

/**
 * Takes three keys of the default layout, so titles, margins and column counts stay as they are.
 */
export const resetCvOrganisation = (cv: Cv): CvStylePatch => {
  const defaults = buildModelDefaultLayout(cv.modelCv, getVisibleSectionKeys(cv));
  const { ordreSection, ordreSousSection, placementSections } = defaults;
  return { layout: { ordreSection, ordreSousSection, placementSections } };
};
