import type { DocumentStyle } from "../../atoms/documentDefinition";
import { fontFaceVariables } from "../../fonts/pdfFontFaces";
import { toCssFontSize, toCssMillimetres } from "../../model/cssValues";
import type { CvRender } from "../../records/cvRender";

/** Italics exist in two weights only. */
const italicStyle: DocumentStyle = {
  fontStyle: "var(--document-italic)",
  "--document-weight-500": 400,
  "--document-weight-600": 700,
  "--document-weight-800": 700,
};

/** The person's title settings. What they leave off (weight, case) falls to the model's style sheet. */
export const titleStyle = ({ titles, spacing }: CvRender): DocumentStyle => ({
  fontFamily: titles.fontFamily,
  fontSize: toCssFontSize(titles.fontSize, "cv.render.titles.fontSize"),
  fontWeight: titles.bold ? 700 : undefined,
  textDecoration: titles.underline ? "underline" : undefined,
  textTransform: titles.uppercase ? "uppercase" : undefined,
  marginBottom: toCssMillimetres(spacing.title, "cv.render.spacing.title"),
  ...fontFaceVariables(titles.fontFamily),
  ...(titles.italic && italicStyle),
});

/** The same settings as variables, for an extra bold title inside a block that may be cut and lose its inline styles. */
export const titleVariables = ({ titles }: CvRender): DocumentStyle => {
  const faces = fontFaceVariables(titles.fontFamily);
  return {
    "--cv-title-font-family": titles.fontFamily,
    "--cv-title-font-size": toCssFontSize(titles.fontSize, "cv.render.titles.fontSize"),
    "--cv-title-font-style": titles.italic ? faces["--document-italic"] : "normal",
    "--cv-title-font-weight": titles.bold || titles.italic ? 700 : faces["--document-weight-800"],
    "--cv-title-decoration": titles.underline ? "underline" : "none",
  };
};
