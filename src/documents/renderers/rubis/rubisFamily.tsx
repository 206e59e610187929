/*
 * Builds two-column CV models that share their drawing code and differ by configuration. For each
 * render, renderColumns draws the identity and the photo, lets renderSections fill both columns
 * through the views from sectionViews, and then puts the identity and the photo at the head of a
 * column or in the page overlay. sectionViews starts from the shared baseViews and replaces only
 * what this family draws differently. Nothing is kept between renders: the context and the
 * configuration are passed down.
 */
import type { ReactNode } from "react";
import type { DocumentAtom } from "../../atoms/documentDefinition";
import type { CvModel, CvRenderContext, TwoColumnAtoms } from "../../model/cvModel";
import { joinFilled } from "../../model/cvText";
import type { ColumnSide } from "../../records/cvLayout";
import type { CvModelId } from "../../records/cvModelIds";
import type { SectionKey } from "../../records/sectionKeys";
import { CvAtomBlock } from "../shared/CvAtomBlock";
import { type ContactRow, collectCustomFields, filledRows, identityTexts } from "../shared/infoRows";
import { renderPhoto } from "../shared/pictures";
import { RichText } from "../shared/RichText";
import { type DrawnItem, renderSections, type SectionViews } from "../shared/renderSections";
import { baseViews, classes, ItemMeta, itemPlace } from "../twoColumnBase/baseViews";
import { renderIdentity } from "../twoColumnBase/identity";

export type RubisFamilyConfig = {
  /**
   * Also starts the keys of the atoms made here, while `prefix` starts their class names.
   */
  id: CvModelId;
  name: string;
  thumbnail: string;
  /** Starts every class name. */
  prefix: string;
  defaultLeftSections: SectionKey[];
  /**
   * Read only when identityAsPageOverlay is false; photoSide depends on photoAsPageOverlay in the
   * same way.
   */
  identitySide: ColumnSide;
  photoSide: ColumnSide;
  /** Without a title, the contact rows take no number either. */
  showInfoTitle: boolean;
  /**
   * When true, the card prints the profile title itself and the section gets no title atom.
   */
  profileTitleInsideCard: boolean;
  identityAsPageOverlay: boolean;
  photoAsPageOverlay: boolean;
};

const contactRows = ({ cv, champsOptionnels }: CvRenderContext) => {
  const texts = identityTexts(cv.content, cv.render.dates.birthDateFormat);
  // The order here is the printed order, and rows with an empty value drop out. Birth date and
  // place share one row, which takes the calendar icon only if there is a date.
  return filledRows<ContactRow>([
    { icon: "mail", value: texts.email },
    { icon: "phone", value: texts.phones },
    { icon: "address", value: texts.address },
    { icon: "licence", value: texts.licence },
    { icon: "place", value: texts.nationality },
    { icon: "person", value: texts.sex },
    { icon: "civilStatus", value: texts.civilStatus },
    { icon: "identityCard", value: texts.identityCard },
    { icon: texts.birthDate ? "calendar" : "place", value: joinFilled([texts.birthDate, texts.birthPlace], " - ") },
    ...collectCustomFields(cv.content, champsOptionnels).map(
      ({ label, value }): ContactRow => ({ icon: "custom", value: `${label} : ${value}` }),
    ),
  ]);
};

/** The title takes its style from variables: an inline style would be lost when the card is cut between pages. */
const ProfileCard = ({ prefix, title, html }: { prefix: string; title: string; html: string }) => (
  <CvAtomBlock className={`${prefix}-profile-card`}>
    <div className={`${prefix}-profile-card-title cv-keep-with-next`}>{title}</div>
    <RichText className={classes(prefix, "profile")} html={html} />
  </CvAtomBlock>
);

/**
 * The bar stands only between two filled parts, as in "Toliara | 2022". With neither part it
 * returns null, so no empty line takes up room.
 */
const PlaceAndPeriod = ({ prefix, item }: { prefix: string; item: DrawnItem }) => {
  const place = itemPlace(item);
  if (!place && !item.period) return null;
  return (
    <ItemMeta prefix={prefix}>
      {place && item.period ? `${place} | ` : place}
      {item.period && <span className="cv-base-item-period">{item.period}</span>}
    </ItemMeta>
  );
};

const sectionViews = (context: CvRenderContext, config: RubisFamilyConfig): SectionViews => {
  const { id, prefix, defaultLeftSections, showInfoTitle, profileTitleInsideCard } = config;
  const views = baseViews(context.cv.render, {
    prefix,
    keyPrefix: id,
    defaultLeftSections,
    contacts: { rows: contactRows(context), iconSize: 14 },
    itemHead: (item) => (
      <>
        {item.titre && <div className={`${prefix}-item-title cv-keep-with-next`}>{item.titre}</div>}
        <PlaceAndPeriod prefix={prefix} item={item} />
      </>
    ),
  });

  // The spread must come first, so that the entries after it replace the base views of the same
  // name.
  return {
    ...views,
    drawsNumericTags: true,
    // ProfileCard already prints the numbered title, so a title here would show it twice.
    title: (section) => (section.key === "profil" && profileTitleInsideCard ? null : views.title(section)),
    // The empty list stands in for the title blocks that would otherwise come before the rows.
    infos: (title, section) => views.infos(showInfoTitle ? title : [], section),
    profile: (html, section) =>
      profileTitleInsideCard
        ? {
            key: `${id}-profile-card`,
            element: <ProfileCard prefix={prefix} title={section.numberedTitle} html={html} />,
          }
        : { ...views.profile(html, section), key: `${id}-profile-content` },
    // The key follows the spread to replace the base one; the index keeps the languages apart.
    language: (language, index, section) => ({
      ...views.language(language, index, section),
      key: `${id}-langue-${index}`,
    }),
    signature: (element) => ({ key: `${id}-signature-footer`, element }),
  };
};

const renderColumns = (context: CvRenderContext, config: RubisFamilyConfig): TwoColumnAtoms => {
  const { id, prefix, identitySide, photoSide, identityAsPageOverlay, photoAsPageOverlay } = config;
  const { content } = context.cv;
  // No birth date format is passed, because only the names are used here.
  const { firstName, lastName } = identityTexts(content);
  const identity = renderIdentity(content, {
    prefix,
    className: `${prefix}-identity`,
    nameParts: (
      <>
        {firstName && <span>{firstName}</span>}
        {lastName && <strong>{lastName}</strong>}
      </>
    ),
  });
  // Null for a CV without a portrait; `photo` is then null as well, and both ways of placing it
  // are skipped.
  const picture = renderPhoto(content);
  const photo = picture && <div className={`${prefix}-photo`}>{picture}</div>;

  const columns = renderSections(context.cv, sectionViews(context, config));
  const atom = (name: string, section: string, element: ReactNode): DocumentAtom => ({
    key: `${id}-${name}`,
    section,
    element: <CvAtomBlock>{element}</CvAtomBlock>,
  });
  // Comes after renderSections, since unshift puts the identity before the sections already in the
  // column. The photo is added last, so it would stand above the identity if both had the same
  // side.
  if (identity && !identityAsPageOverlay) columns[identitySide].unshift(atom("identity", "identite", identity));
  if (photo && !photoAsPageOverlay) columns[photoSide].unshift(atom("photo", "photo", photo));

  const pageIdentity = identityAsPageOverlay && identity;
  const pagePhoto = photoAsPageOverlay && photo;
  // With nothing to overlay, the columns go back as plain lists, without an empty header element.
  if (!pageIdentity && !pagePhoto) return columns;
  const pageOverlay = (
    <div className={`${prefix}-page-header`}>
      {pageIdentity && <div className={`${prefix}-page-identity`}>{pageIdentity}</div>}
      {pagePhoto && <div className={`${prefix}-page-photo`}>{pagePhoto}</div>}
    </div>
  );
  // The overlay travels with the left column, whatever identitySide and photoSide say; the right
  // column stays a plain list.
  return { ...columns, leftAtoms: { atoms: columns.leftAtoms, pageOverlay } };
};

export const createRubisFamilyModel = (config: RubisFamilyConfig): CvModel => ({
  id: config.id,
  name: config.name,
  thumbnail: config.thumbnail,
  // These models draw through renderAtomsTwoColumns, so the single-column way gives no atoms.
  renderAtoms: () => [],
  renderAtomsTwoColumns: (context) => renderColumns(context, config),
});
