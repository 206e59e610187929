/*
 * Draws the block that ends a document: a footer text, then a signature picture, a name, or both.
 * SignatureBlock works on plain values, and SignatureFooterBlock fills them from the content of a
 * CV. Without a picture and a shown name the signature part is left out, label included, while the
 * footer can still stand alone.
 */
import { Image } from "@/core/navigation/Image";
import { joinFilled } from "../../model/cvText";
import { type CvContent, defaultSignatureOptions, type SignatureOptions } from "../../records/cv";
import { hasVisibleText } from "../../records/sectionContent";
import { CvAtomBlock } from "./CvAtomBlock";
import { cvFieldText } from "./infoRows";
import { nameStyle } from "./nameStyle";
import { pictureUrl } from "./pictures";
import { RichText } from "./RichText";
import "./signatureBlock.css";

type SignatureBlockProps = {
  /** The stored path of the handwritten signature; blank for a name alone. */
  image: string;
  /**
   * Printed only if the options ask for it with showNameBelow.
   */
  name: string;
  options?: Partial<SignatureOptions> | null;
  /** Rich text above the signature. */
  footer?: string;
};

/** The closing block of a CV or a letter. It is never cut. */
export const SignatureBlock = ({ image, name, options, footer = "" }: SignatureBlockProps) => {
  // The stored options come second, so they win over the defaults; null or undefined adds nothing
  // and leaves the defaults as they are.
  const { position, placement, showInterestedLabel, interestedLabel, showNameBelow } = {
    ...defaultSignatureOptions,
    ...options,
  };
  // Any other position counts as right. The result must be a word that justify-content, text-align
  // and object-position all accept.
  const side = position === "left" || position === "center" ? position : "right";
  const label = cvFieldText(interestedLabel);
  const src = pictureUrl(image);
  const shownName = showNameBelow ? name : "";
  const placementClass = placement === "page-bottom" ? " cv-signature-footer-block--page-bottom" : "";

  return (
    <CvAtomBlock className={`cv-signature-footer-block${placementClass}`} data-document-keep-together="true">
      {hasVisibleText(footer) && <RichText className="cv-footer-text" html={footer} />}
      {(src || shownName) && (
        <div className="cv-professional-signature" style={{ justifyContent: side }}>
          <div className="cv-professional-signature-inner" style={{ textAlign: side }}>
            {showInterestedLabel && label && <div className="cv-signature-label-top">{label}</div>}
            {src && <Image src={src} alt="Signature" width={320} height={160} style={{ objectPosition: side }} />}
            {shownName && (
              <div className="cv-signature-label-bottom" style={nameStyle(shownName, "0.9em", "100cqw")}>
                {shownName}
              </div>
            )}
          </div>
        </div>
      )}
    </CvAtomBlock>
  );
};

/**
 * The name is passed on only when the signature picture has a usable address, so a CV without one
 * does not end in a bare name. The surname comes first.
 */
export const SignatureFooterBlock = ({ content }: { content: CvContent }) => (
  <SignatureBlock
    image={content.signatureImage}
    name={pictureUrl(content.signatureImage) ? joinFilled([content.nom, content.prenom].map(cvFieldText), " ") : ""}
    options={content.signatureOptions}
    footer={cvFieldText(content.footer)}
  />
);
