/*
 * Turns the sections of a CV into keyed atoms for the models that share the base markup. baseViews
 * takes the render settings and a model's description, and returns a set of functions, one for
 * each kind of section content, which close over both. Most elements carry two classes, one shared
 * and one of the model, so a model can restyle a part without new markup. The heading and place
 * helpers are exported too, so that a model's own itemHead can reuse them.
 */
import type { ReactNode } from "react";
import { drawsLevel, joinFilled, languageDisplayText } from "@/documents/model/cvText";
import type { CvLanguage } from "@/documents/records/cv";
import type { CvRender } from "@/documents/records/cvRender";
import type { SectionKey } from "@/documents/records/sectionKeys";
import { ContactText } from "../shared/ContactText";
import { CvAtomBlock } from "../shared/CvAtomBlock";
import { CvIcon } from "../shared/CvIcon";
import type { ContactRow } from "../shared/infoRows";
import { renderLanguageGraphic } from "../shared/LanguageLevelGraphic";
import { RichText } from "../shared/RichText";
import { type DrawnItem, leftByDefault, type SectionViews } from "../shared/renderSections";
import { titleStyle } from "../shared/titleStyle";
import "./base.css";

/** The class that base.css styles for all of these models, then the model's own. */
export const classes = (prefix: string, name: string) => `cv-base-${name} ${prefix}-${name}`;

/**
 * The "Lieu" and "Ville" of an item become "Lieu - Ville". ItemMeta then decides whether there is
 * a line to draw.
 */
export const itemPlace = ({ lieu, ville }: DrawnItem) => joinFilled([lieu, ville], " - ");

type ItemProps = { prefix: string; item: DrawnItem };

/** The title, with the period at the end of its line. */
export const ItemHeading = ({ prefix, item: { titre, period } }: ItemProps) =>
  (titre || period) && (
    <div className={`${classes(prefix, "item-heading")} cv-keep-with-next`}>
      {titre && <strong>{titre}</strong>}
      {period && <span className={classes(prefix, "item-period")}>{period}</span>}
    </div>
  );

/**
 * An empty string draws no line at all. A React element counts as filled even if it renders
 * nothing, so pass text or a falsy value when the line may be absent.
 */
export const ItemMeta = ({ prefix, children }: { prefix: string; children: ReactNode }) =>
  children && <div className={`${classes(prefix, "item-meta")} cv-keep-with-next`}>{children}</div>;

/**
 * The graphic comes first; the text is the fallback when drawsLevel declines this language with
 * these settings. An empty text leaves the name alone in its atom.
 */
const renderLevel = (language: CvLanguage, render: CvRender) => {
  if (drawsLevel(language, render)) return renderLanguageGraphic(language, render);
  const text = languageDisplayText(language);
  return text && <strong>{text}</strong>;
};

type BaseModel = {
  /** Starts every class name. */
  prefix: string;
  /** Starts every atom key. */
  keyPrefix: string;
  /**
   * Gives the default side of sections, through leftByDefault.
   */
  defaultLeftSections: SectionKey[];
  /**
   * The caller chooses and orders the rows. textName is the end of the class on a row's text,
   * which gets the model's prefix but no shared class.
   */
  contacts: { rows: ContactRow[]; iconSize: number; textName?: string };
  /** What stands above an item's description. By default its heading, then its place. */
  itemHead?: (item: DrawnItem) => ReactNode;
};

/** The sections of the two-column models that share their markup and differ by the prefix of their classes. */
export const baseViews = (render: CvRender, model: BaseModel): SectionViews => {
  const { prefix, keyPrefix, defaultLeftSections, contacts, itemHead } = model;
  const { rows, iconSize, textName = "info-text" } = contacts;
  const richText = (name: string, html: string) => (
    <CvAtomBlock>
      <RichText className={classes(prefix, name)} html={html} />
    </CvAtomBlock>
  );

  // Keys must stay distinct within a document. Tags and items use the same pattern, prefix,
  // section key and index, so the section key is what keeps two such sections apart.
  return {
    defaultSide: leftByDefault(defaultLeftSections),
    dropsEmptyDates: true,
    // The number is already part of numberedTitle, as in "2. Postes"; only the style is worked out
    // here, from the render settings.
    title: ({ key, numberedTitle }) => ({
      key: `${keyPrefix}-title-${key}`,
      element: (
        <CvAtomBlock>
          <div className={`${prefix}-title`} style={titleStyle(render)}>
            {numberedTitle}
          </div>
        </CvAtomBlock>
      ),
    }),
    // The title arrives as a list of atoms, so it can be empty for a model that shows its contacts
    // untitled. Rows are numbered from 0 without counting the title: the first has subIndex 0 and
    // a key ending in "info-0".
    infos: (title) => [
      ...title,
      ...rows.map(({ icon, value }, subIndex) => ({
        key: `${keyPrefix}-info-${subIndex}`,
        subIndex,
        element: (
          <CvAtomBlock className={classes(prefix, "info")}>
            <span className={classes(prefix, "info-icon")} aria-hidden="true">
              <CvIcon name={icon} size={iconSize} />
            </span>
            <span className={`${prefix}-${textName}`}>
              <ContactText text={value} />
            </span>
          </CvAtomBlock>
        ),
      })),
    ],
    // Profile, custom sections and items hold running text, and these are the atoms marked with
    // "lines". Tags, languages and contact rows carry no such mark.
    profile: (html) => ({ key: `${keyPrefix}-profile`, fragmentation: "lines", element: richText("profile", html) }),
    custom: (html, { key }) => ({
      key: `${keyPrefix}-${key}-content`,
      fragmentation: "lines",
      element: richText("rich", html),
    }),
    // The tag is a plain React child, so markup inside a string shows as characters, unlike the
    // HTML given to RichText.
    tag: (tag, index, { key }) => ({
      key: `${keyPrefix}-${key}-${index}`,
      element: <CvAtomBlock className={classes(prefix, "tag")}>{tag}</CvAtomBlock>,
    }),
    // The name must be a string, since it is trimmed before it is drawn.
    language: (language, index) => ({
      key: `${keyPrefix}-language-${index}`,
      element: (
        <CvAtomBlock className={classes(prefix, "language")}>
          <span>{language.nom.trim()}</span>
          {renderLevel(language, render)}
        </CvAtomBlock>
      ),
    }),
    // itemHead replaces both the heading and the place. The choice depends on whether the function
    // exists, not on its result: one that returns null leaves the item without a head. The
    // description follows in both cases, when there is one.
    item: (item, index, { key }) => ({
      key: `${keyPrefix}-${key}-${index}`,
      fragmentation: "lines",
      element: (
        <CvAtomBlock className={`${prefix}-item`}>
          {itemHead ? (
            itemHead(item)
          ) : (
            <>
              <ItemHeading prefix={prefix} item={item} />
              <ItemMeta prefix={prefix}>{itemPlace(item)}</ItemMeta>
            </>
          )}
          {item.description && <RichText className={classes(prefix, "item-description")} html={item.description} />}
        </CvAtomBlock>
      ),
    }),
    // The element comes ready made and only gets its key, which has no index: one signature per
    // document.
    signature: (element) => ({ key: `${keyPrefix}-signature`, element }),
  };
};
