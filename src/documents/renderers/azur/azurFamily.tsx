/*
 * Turns a config object into a two-column CV model, so that related models differ mostly by data.
 * The sections are first drawn into a left and a right list of atoms; photo, name and contact
 * panel are then added to these lists as the config asks. Photo and name each have two possible
 * places, a column or the page header, and one flag per part decides, which keeps a part from
 * being printed twice. A model can use the result as it is, or call the column and header
 * functions itself and rearrange what they return.
 */
import type { DocumentAtom } from "../../atoms/documentDefinition";
import type { CvModel, CvRenderContext } from "../../model/cvModel";
import type { CvContent } from "../../records/cv";
import type { ColumnSide } from "../../records/cvLayout";
import type { CvModelId } from "../../records/cvModelIds";
import type { SectionKey } from "../../records/sectionKeys";
import { ContactText } from "../shared/ContactText";
import { CvAtomBlock } from "../shared/CvAtomBlock";
import { CvIcon } from "../shared/CvIcon";
import { type ContactRow, identityTexts } from "../shared/infoRows";
import { renderPhoto } from "../shared/pictures";
import { type DrawnItem, renderSections } from "../shared/renderSections";
import { baseViews, classes, ItemHeading } from "../twoColumnBase/baseViews";
import { contactRows, renderIdentity } from "../twoColumnBase/identity";

export type AzurFamilyConfig = {
  id: CvModelId;
  name: string;
  thumbnail: string;
  /** Starts every class name and atom key. */
  prefix: string;
  defaultLeftSections: SectionKey[];
  identitySide: ColumnSide;
  photoSide: ColumnSide;
  /**
   * This flag and the next take the part out of the columns. The header is then drawn just where
   * `structuredLeft` is set or where a model calls `pageHeaderParts` itself; with neither, the
   * part would vanish from the page.
   */
  pageOverlayIdentity?: boolean;
  pageOverlayPhoto?: boolean;
  /** The left side comes with the page overlay. */
  structuredLeft?: boolean;
  /** A CV without a photo has the job title under the name. */
  jobPlacement?: "identity" | "photo";
  identityNameOrder?: "firstLast" | "lastFirst";
  /** Phone, e-mail and address leave their section for a panel at the end of the left column. */
  contactFooter?: boolean;
  /** Puts the period on the line of the place instead of in the heading. */
  complexItemLayout?: "titleThenMeta";
};

const photoSize = 720;

const identityAtoms = (content: CvContent, config: AzurFamilyConfig): DocumentAtom[] => {
  const { prefix, jobPlacement, identityNameOrder } = config;
  const { firstName, lastName } = identityTexts(content);
  // The job moves to the photo only if there is a photo to carry it. This must agree with the test
  // in `photoAtoms`, so that the job is printed once: under the name when `renderPhoto` gives
  // null, on the photo otherwise.
  const isJobOnPhoto = jobPlacement === "photo" && renderPhoto(content) !== null;
  const lastFirst = (
    <>
      {lastName && <span className={`${prefix}-last-name`}>{lastName}</span>}{" "}
      {firstName && <span className={`${prefix}-first-name`}>{firstName}</span>}
    </>
  );
  const identity = renderIdentity(content, {
    prefix,
    className: `${prefix}-identity`,
    nameParts: identityNameOrder === "lastFirst" ? lastFirst : undefined,
    showsJob: !isJobOnPhoto,
  });
  // An empty list lets the caller spread the result without testing it, and leaves no blank block
  // at the top of the column.
  if (!identity) return [];
  const element = <CvAtomBlock>{identity}</CvAtomBlock>;
  return [{ key: `${prefix}-identity`, section: "identite", fragmentation: "none", element }];
};

const photoAtoms = (content: CvContent, { prefix, jobPlacement }: AzurFamilyConfig): DocumentAtom[] => {
  const photo = renderPhoto(content, photoSize);
  if (!photo) return [];
  const { job } = identityTexts(content);
  const element = (
    <CvAtomBlock className={`${prefix}-photo-block`}>
      <div className={`${prefix}-photo`}>{photo}</div>
      {jobPlacement === "photo" && job && (
        <div className={`${prefix}-photo-job-row`} data-over-picture>
          <div className={`${classes(prefix, "job")} ${prefix}-photo-job`}>{job}</div>
        </div>
      )}
    </CvAtomBlock>
  );
  return [{ key: `${prefix}-photo`, section: "photo", fragmentation: "none", element }];
};

/**
 * The panel is a single unbreakable atom, so its rows stay together. It belongs to "infos"
 * although it stands at the end of the column. The icon is the React key of a row, so two rows
 * must not share one.
 */
const contactFooterAtom = (prefix: string, rows: ContactRow[]): DocumentAtom => ({
  key: `${prefix}-contact-footer`,
  section: "infos",
  fragmentation: "none",
  element: (
    <CvAtomBlock className={`${prefix}-contact-panel`}>
      {rows.map(({ icon, value }) => (
        <div key={icon} className={`${prefix}-contact-row`}>
          <span className={`cv-base-info-icon ${prefix}-contact-icon`} aria-hidden="true">
            <CvIcon name={icon} size={14} />
          </span>
          <span className={`${prefix}-contact-text`}>
            <ContactText text={value} />
          </span>
        </div>
      ))}
    </CvAtomBlock>
  ),
});

/**
 * The heading gets a copy of the item with an empty period, since the period is printed on the
 * line below; passing the item unchanged would show it twice. An item with no period, place or
 * town gets no second line.
 */
const TitleThenMeta = ({ prefix, item }: { prefix: string; item: DrawnItem }) => (
  <>
    <ItemHeading prefix={prefix} item={{ ...item, period: "" }} />
    {(item.period || item.lieu || item.ville) && (
      <div className={`${classes(prefix, "item-meta")} ${prefix}-item-meta-line cv-keep-with-next`}>
        {item.period && <span className={`${prefix}-item-date`}>{item.period}</span>}
        {item.lieu && <span>{item.lieu}</span>}
        {item.ville && <span>{item.ville}</span>}
      </div>
    )}
  </>
);

/** The parts of the first page's header; each is null when the model or the CV has none. */
export const pageHeaderParts = (content: CvContent, config: AzurFamilyConfig) => {
  const { prefix, pageOverlayPhoto, pageOverlayIdentity } = config;
  const photo = pageOverlayPhoto ? renderPhoto(content, photoSize) : null;
  // Without a photo the name block gets a second class, so that the stylesheet can lay it out
  // differently.
  const className = photo ? `${prefix}-page-identity` : `${prefix}-page-identity ${prefix}-page-identity-no-photo`;
  return {
    photo: photo && <div className={`${prefix}-page-photo`}>{photo}</div>,
    identity: pageOverlayIdentity ? renderIdentity(content, { prefix, className }) : null,
  };
};

/** The two columns, which a model may rearrange. */
export const renderAzurFamilyColumns = (context: CvRenderContext, config: AzurFamilyConfig) => {
  const { prefix, defaultLeftSections, contactFooter, complexItemLayout } = config;
  const { content, render } = context.cv;
  const { reachRows, personalRows } = contactRows(context, ": ");
  // With a contact footer, the section keeps the personal rows alone, because the reach rows go to
  // the panel. When `complexItemLayout` is unset, `itemHead` is undefined and the base views are
  // left to draw the heading.
  const views = baseViews(render, {
    prefix,
    keyPrefix: prefix,
    defaultLeftSections,
    contacts: { rows: contactFooter ? personalRows : [...reachRows, ...personalRows], iconSize: 14 },
    itemHead: complexItemLayout && ((item) => <TitleThenMeta prefix={prefix} item={item} />),
  });

  const columns = renderSections(context.cv, views);
  // The photo is put in first and the name second, both at the front, so when they share a side
  // the name ends above the photo: [sections] becomes [photo, sections], then [name, photo,
  // sections]. Swapping these two lines would swap them on the page.
  if (!config.pageOverlayPhoto) columns[config.photoSide].unshift(...photoAtoms(content, config));
  if (!config.pageOverlayIdentity) columns[config.identitySide].unshift(...identityAtoms(content, config));
  // This comes last so that the panel closes the column; with no reach rows there is no panel at
  // all.
  if (contactFooter && reachRows.length > 0) columns.leftAtoms.push(contactFooterAtom(prefix, reachRows));
  return columns;
};

export const createAzurFamilyModel = (config: AzurFamilyConfig): CvModel => ({
  id: config.id,
  name: config.name,
  thumbnail: config.thumbnail,
  // The one-column list is empty because the content comes out of the two-column method.
  renderAtoms: () => [],
  renderAtomsTwoColumns: (context) => {
    const columns = renderAzurFamilyColumns(context, config);
    // Plain models return two lists of atoms. With `structuredLeft`, the left side becomes an
    // object that carries its atoms and the overlay together, and the overlay is null when the CV
    // has neither photo nor name.
    if (!config.structuredLeft) return columns;
    const { photo, identity } = pageHeaderParts(context.cv.content, config);
    const pageOverlay = (photo || identity) && (
      <div className={`${config.prefix}-page-header`}>
        {photo}
        {identity}
      </div>
    );
    return { ...columns, leftAtoms: { atoms: columns.leftAtoms, pageOverlay } };
  },
});
