/*
 * Draws the Classique model: one column opened by a fixed main title, with the identity data in a
 * labelled list beside the photo. `classiqueModel` puts the title atom first and appends what
 * `renderSections` makes from the views defined here. Unlike the one-column models with a page
 * header, it prints the contact data inside the "infos" section, so that section keeps its title.
 */
import type { CvModel, CvRenderContext } from "../../model/cvModel";
import { drawsLevel, languageDisplayText } from "../../model/cvText";
import type { CvLanguage } from "../../records/cv";
import type { CvRender } from "../../records/cvRender";
import { CvAtomBlock } from "../shared/CvAtomBlock";
import { ItemLines } from "../shared/ItemLines";
import { birthRows, collectCustomFields, filledRows, identityTexts } from "../shared/infoRows";
import { renderLanguageGraphic } from "../shared/LanguageLevelGraphic";
import { renderPhoto } from "../shared/pictures";
import { RichText } from "../shared/RichText";
import { renderSections, type SectionViews } from "../shared/renderSections";
import { titleStyle } from "../shared/titleStyle";
import "./classique.css";

const renderInformation = ({ cv, champsOptionnels }: CvRenderContext) => {
  const identity = identityTexts(cv.content);
  const photo = renderPhoto(cv.content);
  // The order here is the printed order. Birth rows and custom fields are spread in because each
  // can add a varying number of rows.
  const rows = filledRows([
    { label: "Titre", value: identity.job },
    { label: "Nom", value: identity.lastName },
    { label: "Prénom", value: identity.firstName },
    { label: "Email", value: identity.email },
    { label: "Permis", value: identity.licence },
    { label: "Nationalité", value: identity.nationality },
    { label: "Téléphone", value: identity.phones },
    { label: "Adresse", value: identity.address },
    ...birthRows(cv),
    { label: "Sexe", value: identity.sex },
    { label: "État civil", value: identity.civilStatus },
    { label: "CIN", value: identity.identityCard },
    ...collectCustomFields(cv.content, champsOptionnels),
  ]);

  // Rows and photo share one block so that they stand side by side. The extra class is set only
  // with a photo, so the list can be styled differently without one.
  return (
    <CvAtomBlock className={`cv-classic-infos-photo-pair${photo ? " cv-classic-infos-photo-pair-with-photo" : ""}`}>
      <div className="cv-classic-info-list">
        {[...rows.entries()].map(([position, { label, value }]) => (
          <div key={position} className="cv-classic-info">
            <div className="cv-classic-info-label">{label}</div>
            <div className="cv-classic-info-value">
              <span>: </span>
              <div>{value}</div>
            </div>
          </div>
        ))}
      </div>
      {photo && (
        <div className="cv-classic-photo-wrapper">
          <div className="cv-classic-photo">{photo}</div>
        </div>
      )}
    </CvAtomBlock>
  );
};

const renderLanguage = (language: CvLanguage, render: CvRender) => {
  const level = languageDisplayText(language);
  const isDrawn = drawsLevel(language, render);
  // The level appears once, as a graphic or as text. A display text of "Courant" prints " —
  // Courant" after the name, and an empty one prints no dash.
  return (
    <CvAtomBlock className={isDrawn ? "cv-classic-language-graphic" : undefined}>
      <strong>{language.nom}</strong>
      {isDrawn ? renderLanguageGraphic(language, render) : level && ` — ${level}`}
    </CvAtomBlock>
  );
};

const sectionViews = (context: CvRenderContext): SectionViews => {
  const { render } = context.cv;
  return {
    // The number, if there is one, is already part of `numberedTitle`. The inline style carries
    // the title settings chosen for this CV, which a stylesheet could not know.
    title: ({ key, numberedTitle }) => ({
      key: `title-${key}`,
      element: (
        <CvAtomBlock>
          <div className="cv-classic-title" style={titleStyle(render)}>
            {numberedTitle}
          </div>
        </CvAtomBlock>
      ),
    }),
    // This view receives the title atoms and must return them itself; leaving out the spread would
    // print the list without its heading.
    infos: (title) => [...title, { key: "infos-photo-pair", element: renderInformation(context) }],
    profile: (html) => ({
      key: "profil",
      element: (
        <CvAtomBlock className="cv-classic-profil">
          <RichText className="cv-classic-rich-text" html={html} />
        </CvAtomBlock>
      ),
    }),
    custom: (html, { key }) => ({
      key: `${key}-content`,
      element: <RichText className="cv-classic-rich-text" html={html} />,
    }),
    // Each tag gets a list of its own, so a long section can continue on the next page between two
    // tags.
    tag: (tag, index, { key }) => ({
      key: `${key}-${index}`,
      element: (
        <ul className="cv-classic-list">
          <li>{tag}</li>
        </ul>
      ),
    }),
    language: (language, index) => ({ key: `langue-${index}`, element: renderLanguage(language, render) }),
    // The section key is part of the atom key because the index alone would repeat: the first
    // experience and the first diploma both have index 0.
    item: (item, index, { key }) => ({
      key: `${key}-${index}`,
      element: (
        <CvAtomBlock>
          <ItemLines item={item} prefix="cv-classic" descriptionClass="cv-classic-rich-text" />
        </CvAtomBlock>
      ),
    }),
    signature: (element) => ({ key: "signature-footer", element }),
  };
};

export const classiqueModel: CvModel = {
  id: "classique",
  name: "Classique",
  // The page is built from the left atoms alone, so a section must come out of `renderSections` on
  // that side to be printed.
  renderAtoms: (context) => [
    {
      key: "cv-title",
      section: "LunevoHeader",
      element: <CvAtomBlock className="cv-classic-main-title">CURRICULUM VITAE</CvAtomBlock>,
    },
    ...renderSections(context.cv, sectionViews(context)).leftAtoms,
  ],
};
