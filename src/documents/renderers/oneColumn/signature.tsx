/*
 * Draws the single-column Signature model on the shared header-and-sections code, with a
 * decorative band in the header and tags shown as labels.
 */
import type { CvModel } from "../../model/cvModel";
import { CvAtomBlock } from "../shared/CvAtomBlock";
import { renderHeaderAndSections } from "./headerAndSections";
import "./signature.css";

export const signatureModel: CvModel = {
  id: "signature",
  name: "Signature",
  renderAtoms: (context) =>
    renderHeaderAndSections(context, {
      id: "signature",
      // The band is an empty element beside the content, there purely for styling.
      header: (content) => (
        <CvAtomBlock className="cv-signature-header">
          <div className="cv-signature-header-band" />
          <div className="cv-signature-header-content">{content}</div>
        </CvAtomBlock>
      ),
      // One block per tag lets a page break fall between tags.
      tag: (tag, index, { key }) => ({
        key: `signature-tags-${key}-${index}`,
        element: (
          <CvAtomBlock className="cv-signature-tags">
            <span className="cv-signature-tag">{tag}</span>
          </CvAtomBlock>
        ),
      }),
    }),
};
