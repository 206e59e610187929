/*
 * Draws the Prisme model in two columns, with photo and name in an overlay instead of the columns.
 * The section views come from the shared two-column base, except that a language's level is
 * checked before it is drawn. The overlay travels with the left column's atoms.
 */
import type { CvModel, CvRenderContext } from "../../model/cvModel";
import type { CvContent } from "../../records/cv";
import { renderPhoto } from "../shared/pictures";
import { renderSections, type SectionViews } from "../shared/renderSections";
import { baseViews } from "../twoColumnBase/baseViews";
import { contactRows, renderIdentity } from "../twoColumnBase/identity";
import "./prisme.css";

const prefix = "cv-prisme";

const sectionViews = (context: CvRenderContext): SectionViews => {
  const { reachRows, personalRows } = contactRows(context, " : ");
  const views = baseViews(context.cv.render, {
    prefix,
    keyPrefix: "prisme",
    defaultLeftSections: ["profil", "infos", "centreInterets", "langues", "qualites"],
    contacts: { rows: [...reachRows, ...personalRows], iconSize: 13, textName: "info-value" },
  });
  return {
    ...views,
    language: (language, index, section) => {
      // A missing level counts as 0 and passes. A level such as "abc" becomes NaN and stops the
      // rendering with the language's name, before the base view can draw from it.
      if (!Number.isFinite(Number(language.niveau ?? 0)))
        throw new Error(`Le niveau de langue ${language.nom} est invalide.`);
      return views.language(language, index, section);
    },
  };
};

const renderPageHeader = (content: CvContent) => {
  const photo = renderPhoto(content, 720);
  const identity = renderIdentity(content, { prefix, className: "cv-prisme-page-identity" });
  // With neither photo nor name there is no overlay, rather than an empty header.
  if (!photo && !identity) return null;
  return (
    <div className="cv-prisme-page-header cv-model-prisme">
      {photo && <div className="cv-prisme-page-photo">{photo}</div>}
      {identity}
    </div>
  );
};

export const prismeModel: CvModel = {
  id: "prisme",
  name: "Prisme",
  renderAtoms: () => [],
  renderAtomsTwoColumns: (context) => {
    const { leftAtoms, rightAtoms } = renderSections(context.cv, sectionViews(context));
    return { leftAtoms: { atoms: leftAtoms, pageOverlay: renderPageHeader(context.cv.content) }, rightAtoms };
  },
};
