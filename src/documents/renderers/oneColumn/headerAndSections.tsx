/*
 * Builds the atoms of a one-column CV whose name, job, contact rows and photo stand in a header
 * above the sections. A model passes its id, a frame for the header and a view for tags; the other
 * section views are shared. The id shapes the class names, so each model's stylesheet can target
 * its own elements. The header comes first in the returned list, followed by the sections in the
 * order `renderSections` gives them.
 */
import type { ReactNode } from "react";
import type { DocumentAtom } from "../../atoms/documentDefinition";
import type { CvRenderContext } from "../../model/cvModel";
import { drawsLevel, joinFilled, languageDisplayText } from "../../model/cvText";
import type { CvLanguage } from "../../records/cv";
import type { CvRender } from "../../records/cvRender";
import { CvAtomBlock } from "../shared/CvAtomBlock";
import { ItemLines } from "../shared/ItemLines";
import { buildInfoRows, identityTexts } from "../shared/infoRows";
import { renderLanguageGraphic } from "../shared/LanguageLevelGraphic";
import { renderPhoto } from "../shared/pictures";
import { RichText } from "../shared/RichText";
import { renderSections, type SectionViews } from "../shared/renderSections";
import { titleStyle } from "../shared/titleStyle";
import "./headerAndSections.css";

/** What tells apart the one-column models whose identity and contact data stand in a page header. */
type HeaderModel = {
  /** Starts every atom key and, behind "cv-", every class. */
  id: string;
  /** Frames the header's text and photo. */
  header: (content: ReactNode) => ReactNode;
  /**
   * Tags are left to the model because they differ most in shape, from a bullet to a framed label.
   * The model must also supply the atom's key.
   */
  tag: SectionViews["tag"];
  /**
   * Without it the language lists carry no class.
   */
  languageListClass?: string;
};

/**
 * Returns the content without a frame, since `header` adds the model's own. An empty name, job,
 * contact list or photo leaves out its element, so no blank line or empty box remains.
 */
const renderHeaderContent = ({ cv, champsOptionnels }: CvRenderContext, prefix: string) => {
  const { lastName, firstName, job } = identityTexts(cv.content);
  const name = joinFilled([lastName, firstName], " ");
  const rows = buildInfoRows(cv.content, champsOptionnels, cv.render.dates);
  const photo = renderPhoto(cv.content);
  return (
    <>
      <div className={`${prefix}-header-text`}>
        {name && <div className={`${prefix}-name`}>{name}</div>}
        {job && <div className={`${prefix}-title`}>{job}</div>}
        {rows.length > 0 && (
          <div className={`${prefix}-contact`}>
            {[...rows.entries()].map(([position, { label, value }]) => (
              <div key={position} className={`${prefix}-contact-item`}>
                <span className="cv-contact-label">{label}:</span> {value}
              </div>
            ))}
          </div>
        )}
      </div>
      {photo && <div className={`${prefix}-photo`}>{photo}</div>}
    </>
  );
};

/**
 * The graphic and the text exclude each other. A display text of "Courant" gives " - Courant", and
 * an empty one gives an empty string, so no dash is left hanging after the name.
 */
const renderLevel = (language: CvLanguage, render: CvRender) => {
  if (drawsLevel(language, render)) return renderLanguageGraphic(language, render);
  const level = languageDisplayText(language);
  return level && ` - ${level}`;
};

export const renderHeaderAndSections = (context: CvRenderContext, model: HeaderModel): DocumentAtom[] => {
  const { id, header, tag, languageListClass } = model;
  const { render } = context.cv;
  // For the id "ats" this gives "cv-ats", hence classes such as "cv-ats-section-title" and
  // "cv-ats-header-text". Renaming an id therefore means renaming the classes in its stylesheet.
  const prefix = `cv-${id}`;
  const sections = renderSections(context.cv, {
    title: ({ key, numberedTitle }) => ({
      key: `${id}-title-${key}`,
      element: (
        <CvAtomBlock>
          <div className={`${prefix}-section-title`} style={titleStyle(render)}>
            {numberedTitle}
          </div>
        </CvAtomBlock>
      ),
    }),
    // The contact data is already in the header. Returning nothing also drops the section's title,
    // which would otherwise stand over an empty section.
    infos: () => [],
    profile: (html) => ({ key: `${id}-profil`, element: <RichText className={`${prefix}-profil`} html={html} /> }),
    custom: (html, { key }) => ({ key: `${key}-content`, element: <RichText html={html} /> }),
    tag,
    language: (language, index) => ({
      key: `${id}-langues-${index}`,
      element: (
        <ul className={languageListClass}>
          <li>
            {language.nom}
            {renderLevel(language, render)}
          </li>
        </ul>
      ),
    }),
    // Section key and index together keep the atoms apart, as the index starts again in each
    // section.
    item: (item, index, { key }) => ({
      key: `${id}-${key}-${index}`,
      element: (
        <CvAtomBlock>
          <ItemLines item={item} prefix={prefix} />
        </CvAtomBlock>
      ),
    }),
    signature: (element) => ({ key: "signature-footer", element }),
  });
  // The header is an atom like the others and takes its room in the column, so the sections start
  // below it.
  return [
    { key: `${id}-header`, section: "LunevoHeader", element: header(renderHeaderContent(context, prefix)) },
    ...sections.leftAtoms,
  ];
};
