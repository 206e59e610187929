/*
 * Holds what the three sidebar models share: contact rows with icons, titles, tags, languages and
 * the frame around dated entries. A model describes its differences in a SidebarModel, which is
 * turned into the set of views that renderSections calls while it walks the CV. The result is one
 * list of atoms per column. The identity is not part of that walk: each model builds it with
 * identityAtoms and chooses where to put it.
 */
import type { ReactNode } from "react";
import type { DocumentAtom, DocumentStyle } from "../../atoms/documentDefinition";
import type { CvRenderContext } from "../../model/cvModel";
import { drawsLevel, isTextLanguage, joinFilled, languageDisplayText } from "../../model/cvText";
import type { CvContent, CvLanguage } from "../../records/cv";
import type { CvRender } from "../../records/cvRender";
import type { SectionKey } from "../../records/sectionKeys";
import { ContactText } from "../shared/ContactText";
import { CvAtomBlock } from "../shared/CvAtomBlock";
import { CvIcon } from "../shared/CvIcon";
import { birthRows, type ContactRow, collectCustomFields, filledRows, identityTexts } from "../shared/infoRows";
import { renderLanguageGraphic } from "../shared/LanguageLevelGraphic";
import { nameStyle } from "../shared/nameStyle";
import { RichText } from "../shared/RichText";
import {
  type DrawnItem,
  type DrawnSection,
  leftByDefault,
  renderSections,
  type SectionViews,
} from "../shared/renderSections";
import { titleStyle } from "../shared/titleStyle";
import "./sidebarSections.css";

type SidebarModelId = "moderne" | "elegant" | "corail";

/**
 * Taken from the object that contactRowsByField returns, so a contactOrder can name only fields
 * that have rows. A field missing from the order raises no type error and is simply not drawn.
 */
type ContactField = keyof ReturnType<typeof contactRowsByField>;

/** What tells apart the models made of a sidebar, with its list of contact icons, and a main column. */
export type SidebarModel = {
  /**
   * Becomes part of the CSS class names, so it has to match the model's style sheet.
   */
  id: SidebarModelId;
  /**
   * Applies only to sections without a valid stored placement; the person's own choice of column
   * wins.
   */
  leftSections: SectionKey[];
  /** The person's own fields always come last. */
  contactOrder: ContactField[];
  /** Atoms that open the contact section, above its title. */
  beforeContacts?: DocumentAtom[];
  /**
   * An extra class for titles that stand in the right column. It is not asked for on the left.
   */
  rightTitleClass?: (key: SectionKey) => string;
  /** A level written in the person's own words stays a text when the others are graphics. */
  keepsFreeTextLevel?: boolean;
  /**
   * Draws the inside of one dated entry; the surrounding block and its column class are added by
   * sectionViews. The index counts within the section.
   */
  item: (item: DrawnItem, index: number, section: DrawnSection) => ReactNode;
  itemFragmentation?: DocumentAtom["fragmentation"];
};

/** The class that the three models share, then the model's own. */
const classes = (id: SidebarModelId, name: string) => `cv-sidebar-${name} cv-${id}-${name}`;

/** The job title follows the size and decoration of the section titles, but not their font, weight or case. */
export const jobTitleStyle = (render: CvRender): DocumentStyle => {
  // An italic arrives as a reference to the variable --document-italic, without the title font's
  // own variables, so it takes its value from the element around the job title.
  const { fontSize, fontStyle, textDecoration } = titleStyle(render);
  return { fontSize, fontStyle, textDecoration };
};

/** The name and job title: one atom, or none for a CV without them. The model's style sheet sizes the name. */
export const identityAtoms = (id: SidebarModelId, content: CvContent, jobStyle: DocumentStyle): DocumentAtom[] => {
  const { lastName, firstName, job } = identityTexts(content);
  const name = joinFilled([lastName, firstName], " ");
  if (!name && !job) return [];
  const element = (
    <CvAtomBlock className={`cv-${id}-identite`}>
      {name && (
        <div className={`cv-${id}-nom`} style={nameStyle(name, "var(--cv-name-size)", "var(--cv-name-width)")}>
          {name}
        </div>
      )}
      {job && (
        <div className={`cv-${id}-titre`} style={jobStyle}>
          {job}
        </div>
      )}
    </CvAtomBlock>
  );
  // The section is written here because these atoms are not handed out by renderSections, which
  // adds it to the others.
  return [{ key: "identite", section: "identite", element }];
};

type DatedItemProps = { id: SidebarModelId; item: DrawnItem; headingClass?: string };

/** The title and period on one line, then the place and the description. */
export const DatedItem = ({ id, item, headingClass = "" }: DatedItemProps) => {
  // The place "Usine" and the city "Toliara" give "Usine, Toliara".
  const place = joinFilled([item.lieu, item.ville], ", ");
  return (
    <>
      {(item.titre || item.period) && (
        <div className={`${classes(id, "date")} cv-keep-with-next ${headingClass}`}>
          {item.titre && <strong>{item.titre}</strong>}
          {item.period && <span className={classes(id, "date-couleur")}>{item.period}</span>}
        </div>
      )}
      {place && <div className={`cv-${id}-lieu cv-keep-with-next`}>{place}</div>}
      {item.description && <RichText className={classes(id, "description")} html={item.description} />}
    </>
  );
};

/**
 * Each field gives a list, since birth can fill more than one row and contactAtoms flattens them
 * all alike. The satisfies clause checks the icons but keeps the exact field names; a plain Record
 * annotation would turn ContactField into any string.
 */
const contactRowsByField = ({ cv }: CvRenderContext) => {
  const texts = identityTexts(cv.content);
  return {
    email: [{ icon: "mail", value: texts.email }],
    licence: [{ icon: "licence", value: texts.licence }],
    nationality: [{ icon: "place", value: texts.nationality }],
    phones: [{ icon: "phone", value: texts.phones }],
    address: [{ icon: "address", value: texts.address }],
    sex: [{ icon: "person", value: texts.sex }],
    civilStatus: [{ icon: "civilStatus", value: texts.civilStatus }],
    identityCard: [{ icon: "identityCard", value: texts.identityCard }],
    birth: birthRows(cv),
  } satisfies Record<string, ContactRow[]>;
};

const contactAtoms = (context: CvRenderContext, { id, contactOrder }: SidebarModel): DocumentAtom[] => {
  const rowsByField = contactRowsByField(context);
  const customRows = collectCustomFields(context.cv.content, context.champsOptionnels).map(
    ({ label, value }): ContactRow => ({ icon: "custom", value: `${label}: ${value}` }),
  );
  // Empty rows go before the keys are numbered, so a CV with only an email and an address gets
  // info-0 and info-1. The title also depends on this filter, because it is drawn only when a row
  // remains.
  const rows = filledRows([...contactOrder.flatMap<ContactRow>((field) => rowsByField[field]), ...customRows]);
  return rows.map(({ icon, value }, index) => ({
    key: `info-${index}`,
    element: (
      <CvAtomBlock className={classes(id, "info")}>
        <span className={classes(id, "info-icon")}>
          <CvIcon name={icon} size={16} />
        </span>
        <span className={classes(id, "info-text")}>
          <ContactText text={value} />
        </span>
      </CvAtomBlock>
    ),
  }));
};

/**
 * A level written in words while the others are graphics is drawn as a graphic by default, and as
 * its own words when the model sets keepsFreeTextLevel. When no graphic applies, the text is used
 * in both cases.
 */
const renderLevel = (language: CvLanguage, render: CvRender, { keepsFreeTextLevel }: SidebarModel) =>
  drawsLevel(language, render) && !(keepsFreeTextLevel && isTextLanguage(language)) ? (
    renderLanguageGraphic(language, render)
  ) : (
    <span className="cv-sidebar-niveau">{languageDisplayText(language)}</span>
  );

const sectionViews = (context: CvRenderContext, model: SidebarModel): SectionViews => {
  const { id, leftSections, beforeContacts = [], rightTitleClass, item, itemFragmentation } = model;
  const { render } = context.cv;
  // The same content can stand in either column, so its class follows the side where the section
  // is drawn.
  const contentClass = ({ side }: DrawnSection) => (side === "leftAtoms" ? `cv-${id}-mixte` : `cv-${id}-mixte-droite`);
  const titleClass = ({ key, side }: DrawnSection) =>
    side === "leftAtoms"
      ? `cv-${id}-titre-gauche`
      : joinFilled([`cv-${id}-titre-droite`, rightTitleClass?.(key) ?? ""], " ");

  return {
    defaultSide: leftByDefault(leftSections),
    // Called for each section except the signature, before its content is known. The atom may
    // still be thrown away, so building it must have no side effects.
    title: (section) => ({
      key: section.key === "infos" ? "infos-title" : `title-${section.key}`,
      element: (
        <CvAtomBlock>
          <div className={titleClass(section)} style={titleStyle(render)}>
            {section.numberedTitle}
          </div>
        </CvAtomBlock>
      ),
    }),
    // The title is an empty list or a list of one. With a photo but no rows it is left out, and
    // renderSections, finding no title atom, gives the section no number. With neither photo nor
    // rows the list is empty and the section disappears.
    infos: (title) => {
      const rows = contactAtoms(context, model);
      return [...beforeContacts, ...(rows.length > 0 ? title : []), ...rows];
    },
    profile: (html, section) => ({
      key: "profil",
      element: <RichText className={contentClass(section)} html={html} />,
    }),
    custom: (html, section) => ({
      key: `${section.key}-content`,
      element: <RichText className={`${contentClass(section)} cv-${id}-rich-text`} html={html} />,
    }),
    // Several tag sections can be drawn in one CV, so the section key is part of the atom key to
    // keep them apart. Numeric tags never get here, because drawsNumericTags is not set.
    tag: (tag, index, section) => ({
      key: `${section.key}-${index}`,
      element: (
        <CvAtomBlock className={contentClass(section)}>
          <div className="cv-sidebar-tag">
            <span className={classes(id, "puce")} />
            {tag}
          </div>
        </CvAtomBlock>
      ),
    }),
    language: (language, index, section) => ({
      key: `langue-${index}`,
      element: (
        <CvAtomBlock className={`${contentClass(section)} cv-${id}-langue`}>
          <div className={classes(id, "langue-item")}>
            <span className="cv-keep-with-next">{language.nom}</span>
            {renderLevel(language, render, model)}
          </div>
        </CvAtomBlock>
      ),
    }),
    // The fragmentation stays undefined for a model that does not set it.
    item: (drawnItem, index, section) => ({
      key: `${section.key}-item-${index}`,
      fragmentation: itemFragmentation,
      element: <CvAtomBlock className={contentClass(section)}>{item(drawnItem, index, section)}</CvAtomBlock>,
    }),
    // The signature has no title and takes no number, since renderSections handles it before
    // asking for one.
    signature: (block, section) => ({
      key: "signature-footer",
      element: <CvAtomBlock className={`${contentClass(section)} cv-sidebar-signature`}>{block}</CvAtomBlock>,
    }),
  };
};

/**
 * Returns the atoms of both columns in CV order. The photo and identity that a model places itself
 * have to be added by the caller.
 */
export const renderSidebarSections = (context: CvRenderContext, model: SidebarModel) =>
  renderSections(context.cv, sectionViews(context, model));
