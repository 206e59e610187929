/*
 * Draws the Moderne model by giving the shared sidebar code its contact order, photo and entry
 * layout, then putting the identity above the right column's sections.
 */
import type { CvModel } from "../../model/cvModel";
import { CvAtomBlock } from "../shared/CvAtomBlock";
import { renderPhoto } from "../shared/pictures";
import { DatedItem, identityAtoms, jobTitleStyle, renderSidebarSections } from "./sidebarSections";
import "./moderne.css";

export const moderneModel: CvModel = {
  id: "moderne",
  name: "Moderne",
  renderAtoms: () => [],
  renderAtomsTwoColumns: (context) => {
    const { content, render } = context.cv;
    const photo = renderPhoto(content);
    // The photo goes in through beforeContacts, so it belongs to the infos section and stays there
    // even when no contact row is filled.
    const { leftAtoms, rightAtoms } = renderSidebarSections(context, {
      id: "moderne",
      leftSections: ["infos", "qualites", "centreInterets", "langues", "competences"],
      contactOrder: [
        "email",
        "licence",
        "nationality",
        "phones",
        "address",
        "sex",
        "civilStatus",
        "identityCard",
        "birth",
      ],
      beforeContacts: photo
        ? [{ key: "photo", element: <CvAtomBlock className="cv-moderne-photo">{photo}</CvAtomBlock> }]
        : [],
      // The index restarts at 0 in each section, so the first entry of each one keeps the plain
      // heading and the later ones get the secondary class.
      item: (item, index) => (
        <DatedItem id="moderne" item={item} headingClass={index > 0 ? "cv-moderne-date-secondaire" : undefined} />
      ),
    });
    return { leftAtoms, rightAtoms: [...identityAtoms("moderne", content, jobTitleStyle(render)), ...rightAtoms] };
  },
};
