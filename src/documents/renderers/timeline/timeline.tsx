/*
 * Draws the Timeline model, where each section title carries a round icon marker. Its views are
 * handed to renderSections, which walks the CV and fills the two columns, with infos on the right
 * and the rest on the left unless a placement is stored. The identity and photo belong to the
 * infos section here, so they move with it.
 */
import type { DocumentAtom } from "../../atoms/documentDefinition";
import type { CvModel, CvRenderContext } from "../../model/cvModel";
import { drawsLevel, isTextLanguage, joinFilled, languageDisplayText } from "../../model/cvText";
import type { CvLanguage } from "../../records/cv";
import type { CvRender } from "../../records/cvRender";
import type { SectionKey } from "../../records/sectionKeys";
import { ContactText } from "../shared/ContactText";
import { CvAtomBlock } from "../shared/CvAtomBlock";
import { CvIcon, type CvIconName } from "../shared/CvIcon";
import { ItemLines } from "../shared/ItemLines";
import { buildInfoRows, identityTexts } from "../shared/infoRows";
import { renderLanguageGraphic } from "../shared/LanguageLevelGraphic";
import { nameStyle } from "../shared/nameStyle";
import { renderPhoto } from "../shared/pictures";
import { RichText } from "../shared/RichText";
import { renderSections, type SectionViews } from "../shared/renderSections";
import { titleStyle } from "../shared/titleStyle";
import "./timeline.css";

/**
 * A section that is not listed, such as projets, gets the profile icon when its title is drawn.
 */
const timelineSectionIcons: Partial<Record<SectionKey, CvIconName>> = {
  infos: "person",
  formations: "diploma",
  diplomes: "diploma",
  experiences: "work",
  certificats: "award",
  competences: "sparkles",
  qualites: "quality",
  centreInterets: "interest",
  langues: "place",
};

const informationAtoms = ({ cv, champsOptionnels }: CvRenderContext): DocumentAtom[] => {
  const { lastName, firstName, job } = identityTexts(cv.content);
  const name = joinFilled([lastName, firstName], " ");
  const photo = renderPhoto(cv.content, 40);
  // Built even when name and job are both empty; the returned list then leaves it out, so no empty
  // block is drawn.
  const identity = (
    <CvAtomBlock className="cv-timeline-info">
      {name && (
        <strong className="cv-timeline-name" style={nameStyle(name, "1.25em", "100cqw - 32px")}>
          {name}
        </strong>
      )}
      {job && <div className="cv-timeline-job">{job}</div>}
    </CvAtomBlock>
  );
  const rows = buildInfoRows(cv.content, champsOptionnels, cv.render.dates).map(({ label, value }, index) => ({
    key: `timeline-info-${index}`,
    element: (
      <CvAtomBlock className="cv-timeline-info">
        <div className="cv-timeline-info-label cv-keep-with-next">{label}</div>
        <div className="cv-timeline-info-value">
          <ContactText text={value} />
        </div>
      </CvAtomBlock>
    ),
  }));
  // The order of this list is the order on the page: identity, photo, then the labelled rows. With
  // nothing to show it is empty, which lets renderSections drop the whole section.
  return [
    ...(name || job ? [{ key: "timeline-identite", element: identity }] : []),
    ...(photo ? [{ key: "timeline-photo", element: <div className="cv-timeline-photo">{photo}</div> }] : []),
    ...rows,
  ];
};

const renderLevel = (language: CvLanguage, render: CvRender) => {
  // Words typed by the person are kept even when the other levels are graphics, without a setting
  // for it as in the sidebar models.
  if (drawsLevel(language, render) && !isTextLanguage(language)) return renderLanguageGraphic(language, render);
  const level = languageDisplayText(language);
  // The text follows the language name directly, so "Lu" becomes " - Lu". An empty level stays
  // empty and leaves no lone dash.
  return level && ` - ${level}`;
};

const sectionViews = (context: CvRenderContext): SectionViews => {
  const { render } = context.cv;
  return {
    // Asked only when the CV stores no valid placement for the section.
    defaultSide: (key) => (key === "infos" ? "rightAtoms" : "leftAtoms"),
    // The marker and the text share one atom, so they are placed together as a single unit.
    title: ({ key, numberedTitle }) => ({
      key: `timeline-title-${key}`,
      element: (
        <CvAtomBlock>
          <div className="cv-timeline-title">
            <div className="cv-timeline-marker">
              <div className="cv-timeline-marker-circle">
                <CvIcon name={timelineSectionIcons[key] ?? "profile"} size={16} />
              </div>
            </div>
            <div className="cv-timeline-title-text" style={titleStyle(render)}>
              {numberedTitle}
            </div>
          </div>
        </CvAtomBlock>
      ),
    }),
    // The title is passed on without a check, because renderSections removes a section made of
    // titles alone. A name without any contact row is enough to keep the title and its number.
    infos: (title) => [...title, ...informationAtoms(context)],
    profile: (html) => ({ key: "timeline-profil", element: <RichText className="cv-timeline-profil" html={html} /> }),
    custom: (html, { key }) => ({ key: `${key}-content`, element: <RichText html={html} /> }),
    // One atom per tag, with the section key in its own key, since several tag sections may stand
    // in the same CV.
    tag: (tag, index, { key }) => ({
      key: `timeline-tags-${key}-${index}`,
      element: (
        <CvAtomBlock className="cv-timeline-tags">
          <span className="cv-timeline-tag">{tag}</span>
        </CvAtomBlock>
      ),
    }),
    // Each language is an atom of its own, so each gets its own list element instead of sharing
    // one.
    language: (language, index) => ({
      key: `timeline-langues-${index}`,
      element: (
        <ul className="cv-timeline-list">
          <li>
            <span>{language.nom}</span>
            {renderLevel(language, render)}
          </li>
        </ul>
      ),
    }),
    item: (item, index, { key }) => ({
      key: `timeline-${key}-${index}`,
      element: (
        <CvAtomBlock>
          <ItemLines item={item} prefix="cv-timeline" />
        </CvAtomBlock>
      ),
    }),
    // The block is used as it comes, without the frame and column class that the sidebar models
    // put around it.
    signature: (element) => ({ key: "signature-footer", element }),
  };
};

export const timelineModel: CvModel = {
  id: "timeline",
  name: "Timeline",
  // This model gives its atoms through the two-column method, so this one has nothing to return.
  renderAtoms: () => [],
  renderAtomsTwoColumns: (context) => {
    const { leftAtoms, rightAtoms } = renderSections(context.cv, sectionViews(context));
    // The left column is given as an object, the form that can also carry a separate photo. None
    // is set, because the photo is already an atom of the infos section.
    return { leftAtoms: { atoms: leftAtoms }, rightAtoms };
  },
};
