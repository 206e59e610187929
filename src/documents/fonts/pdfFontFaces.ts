export const pdfFontVersion = "5.3.0";

const allWeights = [400, 500, 600, 700, 800];

/** The upright weights of each family. All but Arimo also have italics, in 400 and 700. */
const weightsByFamily: Record<string, number[]> = {
  Arimo: [400, 700],
  Inter: allWeights,
  Montserrat: allWeights,
  Poppins: allWeights,
  Roboto: allWeights,
  "Open Sans": allWeights,
  Lato: [400, 700],
  "Source Sans Pro": [400, 600, 700],
  Raleway: allWeights,
  Nunito: allWeights,
  Lora: [400, 500, 600, 700],
};

export type PdfFontFace = { family: string; weight: number; style: "normal" | "italic" };

/** The families that a document may use. */
export const pdfFontFamilies = Object.keys(weightsByFamily);

export const pdfFontFaces: PdfFontFace[] = Object.entries(weightsByFamily).flatMap(([family, weights]) => [
  ...weights.map((weight) => ({ family, weight, style: "normal" as const })),
  ...(family === "Arimo" ? [] : [400, 700]).map((weight) => ({ family, weight, style: "italic" as const })),
]);

export const fontFaceKey = ({ family, weight, style }: PdfFontFace) => `${family}:${weight}:${style}`;

/** The first name of a `font-family` value, without its quotes. */
export const firstFontFamily = (fontFamily: string) =>
  (fontFamily.split(",")[0] ?? "").trim().replace(/^["']|["']$/g, "");

/**
 * The CSS variables through which style sheets ask for a weight or for italics. A PDF is refused when a
 * face is missing from the family, so each variable names the face that the browser would fall back to.
 */
export const fontFaceVariables = (fontFamily: string) => {
  const family = firstFontFamily(fontFamily);
  const weights = Object.hasOwn(weightsByFamily, family) ? (weightsByFamily[family] ?? []) : allWeights;
  const atLeast = (wanted: number) => weights.find((weight) => weight >= wanted) ?? Math.max(...weights);
  return {
    "--document-weight-500": weights.includes(500) ? 500 : 400,
    "--document-weight-600": atLeast(600),
    "--document-weight-800": atLeast(800),
    "--document-italic": family === "Arimo" ? "normal" : "italic",
  };
};
