/*
 * Assembles what the page layout needs from one CV record. It looks up the model, normalises the
 * record for it, lets the model's page configuration produce the columns, and converts the render
 * settings to CSS values. The lookup must come first, since normalisation takes the model's id,
 * and everything after it reads the normalised CV. The returned callbacks keep hold of that CV,
 * its decorations and its colour, so they need no further arguments than a section or page
 * position.
 */
import type { DocumentDefinition, DocumentStyle } from "../atoms/documentDefinition";
import { isCvSectionTitle } from "../atoms/isCvSectionTitle";
import type { Cv, StoredCv } from "../records/cv";
import { getModelDefaultConfig } from "../records/cvDefaults";
import { marginsToMillimetres } from "../records/cvMargins";
import type { CvRender } from "../records/cvRender";
import { normalizeCv } from "../records/normalizeCv";
import { isCompactSection } from "../records/sectionKeys";
import { titleVariables } from "../renderers/shared/titleStyle";
import { colorVariables } from "./colorVariables";
import { toCssFontSize, toCssMillimetres, toPositiveNumberText } from "./cssValues";
import type { OptionalField } from "./cvModel";
import { getCvModel } from "./cvModelCatalog";
import { buildModelPageStyle, getModelPageConfig } from "./cvModelPageConfigs";

const appearanceStyle = ({ typography, spacing, couleurCv }: CvRender): DocumentStyle => ({
  fontFamily: typography.fontFamily,
  fontSize: toCssFontSize(typography.fontSize, "cv.render.typography.fontSize"),
  "--cv-line-height": toPositiveNumberText(spacing.lineHeight, "cv.render.spacing.lineHeight"),
  "--cv-section-gap": toCssMillimetres(spacing.section, "cv.render.spacing.section"),
  "--cv-paragraph-gap": toCssMillimetres(spacing.paragraph, "cv.render.spacing.paragraph"),
  ...colorVariables(couleurCv),
});

const columnCountClass = ({ modelCv, layout }: Cv, section: string) => {
  if (!isCompactSection(section)) return "";
  const stored = layout.sectionColumns[section];
  // A stored count counts only if it is exactly 1 or 2. A missing entry, a 3 or the text "2" takes
  // the model's default for the section instead.
  const count = stored === 1 || stored === 2 ? stored : getModelDefaultConfig(modelCv).sectionColumns[section];
  // The leading space lets sectionClass append this directly to the model's own classes; sections
  // that aren't compact add an empty text there.
  return ` cv-section-columns-${count}`;
};

/** Turns a CV, normalised or not, into what `DocumentPreview` lays out. */
export const createTasmioDocumentDefinition = (
  storedCv: StoredCv,
  champsOptionnels?: OptionalField[],
): DocumentDefinition => {
  if (typeof storedCv.modelCv !== "string") throw new Error("Le modèle du CV est requis pour préparer le document.");
  const model = getCvModel(storedCv.modelCv);
  if (!model) throw new Error(`Le modèle CV ${storedCv.modelCv} est introuvable.`);

  const cv = normalizeCv(storedCv, model.id);
  const config = getModelPageConfig(model.id);
  const { columns, photo, pageOverlay } = config.getModelData(model, { cv, champsOptionnels });
  const margins = marginsToMillimetres(cv.layout.margins);
  const { couleurCv } = cv.render;

  // The title variables are spread last, so they win over an appearance variable of the same name.
  // The page style receives the width left between the side margins, in millimetres.
  return {
    key: `cv:${model.id}`,
    columns,
    margins,
    appearanceStyle: { ...appearanceStyle(cv.render), ...titleVariables(cv.render) },
    pageStyle: buildModelPageStyle(model.id, 210 - margins.left - margins.right),
    containerClass: config.containerClass,
    columnClasses: config.columnClasses,
    sectionClass: (section) => config.sectionClass(section) + columnCountClass(cv, section),
    pageClass: () => config.pageClass(model.id),
    renderBackground: (pageIndex) => {
      const background = config.renderBg?.(pageIndex, couleurCv) ?? null;
      // The overlay belongs to page index 0 alone, where it follows the background in the markup.
      // Later pages, and models without an overlay, return the background as it is.
      if (pageIndex > 0 || !pageOverlay) return background;
      return (
        <>
          {background}
          {pageOverlay}
        </>
      );
    },
    renderColumnHeader: (pageIndex, columnIndex) =>
      config.renderColumnHeader?.(pageIndex, columnIndex, { photo, pageOverlay }, couleurCv) ?? null,
    columnStyle: (pageIndex, columnIndex) => config.columnStyle?.(pageIndex, columnIndex) ?? null,
    isSectionTitle: isCvSectionTitle,
  };
};
