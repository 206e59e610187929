/*
 * Draws the single-column ATS model by giving the shared header-and-sections code a plain header
 * frame and bulleted tags.
 */
import type { CvModel } from "../../model/cvModel";
import { CvAtomBlock } from "../shared/CvAtomBlock";
import { renderHeaderAndSections } from "./headerAndSections";
import "./ats.css";

export const atsModel: CvModel = {
  id: "ats",
  name: "ATS",
  renderAtoms: (context) =>
    renderHeaderAndSections(context, {
      id: "ats",
      header: (content) => <CvAtomBlock className="cv-ats-header">{content}</CvAtomBlock>,
      // One list per tag lets a page break fall between tags; section and index keep the keys
      // unique.
      tag: (tag, index, { key }) => ({
        key: `ats-list-${key}-${index}`,
        element: (
          <ul className="cv-ats-list">
            <li>{tag}</li>
          </ul>
        ),
      }),
      languageListClass: "cv-ats-list",
    }),
};
