/*
 * Draws the Corail model: a narrow left column and a main column whose dated entries run along a
 * timeline. The shared sidebar code walks the sections and calls the item callback for each dated
 * entry, which picks a compact block or a timeline row by the column the section stands in. The
 * photo and the identity are built outside that walk and placed at the top of the left column.
 */
import { Fragment } from "react";
import type { DocumentAtom } from "../../atoms/documentDefinition";
import type { CvModel } from "../../model/cvModel";
import { joinFilled } from "../../model/cvText";
import { CvAtomBlock } from "../shared/CvAtomBlock";
import { renderPhoto } from "../shared/pictures";
import { RichText } from "../shared/RichText";
import type { DrawnItem } from "../shared/renderSections";
import { identityAtoms, jobTitleStyle, renderSidebarSections } from "./sidebarSections";
import "./corail.css";

/**
 * Gives "Poste | Usine" when both texts are filled, or else the filled one alone. With neither,
 * the result is an empty string, which React draws as nothing, so no blank line is left.
 */
const Heading = ({ item: { titre, lieu }, className }: { item: DrawnItem; className: string }) =>
  (titre || lieu) && (
    <div className={`${className} cv-keep-with-next`}>
      {titre && <strong>{titre}</strong>}
      {titre && lieu ? ` | ${lieu}` : lieu}
    </div>
  );

const Description = ({ item: { description } }: { item: DrawnItem }) =>
  description && <RichText className="cv-sidebar-description cv-corail-description" html={description} />;

const SidebarItem = ({ item }: { item: DrawnItem }) => {
  // The period "2020 - 2022" and the city "Toliara" give "2020 - 2022 - Toliara".
  const meta = joinFilled([item.period, item.ville], " - ");
  return (
    <div className="cv-corail-item">
      <Heading item={item} className="cv-corail-item-heading" />
      {meta && <div className="cv-corail-item-meta cv-keep-with-next">{meta}</div>}
      <Description item={item} />
    </div>
  );
};

/** Each of the two dates stays whole in the narrow column. */
const Period = ({ period }: { period: string }) =>
  period.split(" - ").map((date, index, dates) => (
    <Fragment key={index}>
      <span>{index < dates.length - 1 ? `${date}\u00a0-` : date}</span>{" "}
    </Fragment>
  ));

/**
 * The period cell and the axis are drawn even for an entry without dates or city, so a row keeps
 * its three children whatever the entry holds.
 */
const TimelineItem = ({ item }: { item: DrawnItem }) => (
  <div className="cv-corail-timeline">
    <div className="cv-corail-timeline-period cv-keep-with-next">
      {item.period && (
        <div>
          <Period period={item.period} />
        </div>
      )}
      {item.ville && <div className="cv-corail-timeline-city">{item.ville}</div>}
    </div>
    <div className="cv-corail-timeline-axis" aria-hidden="true" />
    <div className="cv-corail-timeline-main">
      <Heading item={item} className="cv-corail-timeline-heading" />
      <Description item={item} />
    </div>
  </div>
);

export const corailModel: CvModel = {
  id: "corail",
  name: "Corail",
  renderAtoms: () => [],
  renderAtomsTwoColumns: (context) => {
    const { content, render } = context.cv;
    const photo = renderPhoto(content);
    // This atom does not pass through renderSections, which would have added the section, so it
    // names its own.
    const photoAtoms: DocumentAtom[] = photo
      ? [{ key: "photo", section: "identite", element: <CvAtomBlock className="cv-corail-photo">{photo}</CvAtomBlock> }]
      : [];
    const { leftAtoms, rightAtoms } = renderSidebarSections(context, {
      id: "corail",
      leftSections: ["infos", "qualites", "centreInterets", "langues"],
      contactOrder: [
        "birth",
        "address",
        "phones",
        "email",
        "licence",
        "nationality",
        "sex",
        "civilStatus",
        "identityCard",
      ],
      // The side takes a stored placement into account: experiences moved to the left column are
      // drawn as compact blocks.
      item: (item, _index, { side }) =>
        side === "leftAtoms" ? <SidebarItem item={item} /> : <TimelineItem item={item} />,
      itemFragmentation: "lines",
    });
    return {
      leftAtoms: [...photoAtoms, ...identityAtoms("corail", content, jobTitleStyle(render)), ...leftAtoms],
      rightAtoms,
    };
  },
};
