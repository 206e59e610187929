/*
 * Finds the font faces that the preview uses, makes sure the browser has loaded them, and writes
 * them as rules that carry their own files. `facesInUse` gives the list, which `loadFaces` and
 * `embedFaces` then take in that order. Family, weight and style together identify a face
 * throughout. Whatever is missing throws, so that no substitute font slips into the PDF.
 */
import {
  firstFontFamily,
  fontFaceKey,
  type PdfFontFace,
  pdfFontFaces,
  pdfFontFamilies,
  pdfFontVersion,
} from "../../fonts/pdfFontFaces";
import { withDescendants } from "./previewLayer";
import { type EmbedResource, withinTime } from "./resources";
import type { SheetRule } from "./styleRules";

/**
 * The browser loads only the subsets whose range covers a character of this text, hence the
 * accented letters beside the plain ones.
 */
const sampleText = "AaBbCc 0123456789 éÉ àÀ èÈ ùÙ ôÔ çÇ";

/** Every face in which the preview draws text, sorted by key. A face without a font file stops the export. */
export const facesInUse = (preview: Element): PdfFontFace[] => {
  // An element without text of its own is passed over, as its font draws nothing. Text made by CSS
  // is in no text node, so the pseudo-elements are asked for their content separately.
  const styles = withDescendants(preview)
    .filter((element) => !(element instanceof SVGElement))
    .flatMap((element) => [
      ...(hasOwnText(element) ? [getComputedStyle(element)] : []),
      ...["::before", "::after", "::marker"]
        .map((pseudo) => getComputedStyle(element, pseudo))
        .filter(({ content }) => !["none", "normal", ""].includes(content)),
    ]);
  // The set compares objects, which works because `faceOf` returns the entry of `pdfFontFaces`
  // itself and never a copy. Sorting makes the list independent of the order of elements.
  return [...new Set(styles.map(faceOf))].sort((a, b) => fontFaceKey(a).localeCompare(fontFaceKey(b)));
};

const hasOwnText = ({ childNodes }: Element) =>
  [...childNodes].some((node) => node instanceof Text && node.data.trim());

const faceOf = ({ fontFamily, fontStyle, fontWeight }: CSSStyleDeclaration): PdfFontFace => {
  const family = firstFontFamily(fontFamily);
  if (!family) throw new Error("Une famille de police calculée est vide.");
  if (family !== family.trim()) throw new Error("La famille de police ne doit contenir aucun espace périphérique.");
  if (family === "Times New Roman") {
    throw new Error(
      "Times New Roman ne peut pas être utilisée pour un PDF car aucun fichier de police distribuable n’est disponible.",
    );
  }
  if (!pdfFontFamilies.includes(family)) {
    throw new Error(`La police « ${family} » n’est pas enregistrée dans le manifeste local.`);
  }
  if (fontStyle !== "normal" && fontStyle !== "italic") {
    throw new Error(`Le style de police « ${fontStyle} » n’est pas disponible.`);
  }
  const weight = readWeight(fontWeight);
  if (!Number.isSafeInteger(weight)) throw new Error(`La graisse de police « ${fontWeight} » est invalide.`);
  // The match must be exact: for a missing 500 the browser would quietly draw a neighbouring
  // weight.
  const face = pdfFontFaces.find((known) => isFace(known, family, weight, fontStyle));
  if (!face)
    throw new Error(`La face ${family} ${weight} ${fontStyle} n’existe pas dans Fontsource ${pdfFontVersion}.`);
  return face;
};

/**
 * Computed weights are numbers, but a font rule may say normal or bold. Anything else, such as
 * "400 700", gives NaN, which `faceOf` refuses and `isFace` never matches.
 */
const readWeight = (weight: string) => ({ normal: 400, bold: 700 })[weight] ?? Number(weight);

const isFace = (face: PdfFontFace, family: string, weight: number, style: string) =>
  face.family === family && face.weight === weight && face.style === style;

export const loadFaces = async (faces: PdfFontFace[]) => {
  if (faces.length === 0) throw new Error("Aucune face de police n’est utilisée.");
  await Promise.all(faces.map(loadFace));
  await withinTime("La stabilisation des polices", () => document.fonts.ready);
};

const loadFace = async (face: PdfFontFace) => {
  const key = fontFaceKey(face);
  // The font shorthand needs a size; 16px has no bearing on which file is loaded.
  const font = `${face.style} ${face.weight} 16px "${face.family}"`;
  // A file that can't be fetched rejects with the browser's own English sentence.
  const loaded = await withinTime(`Le chargement de la face ${key}`, () =>
    document.fonts.load(font, sampleText).catch(() => []),
  );
  // The list is empty when no rule declares the face and, through the catch above, when its file
  // can't be fetched. `check` alone wouldn't do, since it can answer true for a font that nobody
  // declares.
  if (loaded.length === 0 || !document.fonts.check(font, sampleText)) {
    throw new Error(`La face ${key} n’est pas chargée dans l’aperçu canonique.`);
  }
  if (loaded.some(({ status }) => status !== "loaded")) {
    throw new Error(`La face ${key} n’est pas prête dans l’aperçu canonique.`);
  }
};

/** One `@font-face` rule, with its file as a data URL, for each Unicode subset of each face. */
export const embedFaces = async (faces: PdfFontFace[], pageRules: SheetRule[], embed: EmbedResource) => {
  const declared = pageRules.flatMap(fontFaceRules);
  const subsets = faces.flatMap((face) => {
    const key = fontFaceKey(face);
    // A face has one rule for each subset, so several can match, and all of them are embedded.
    const ofFace = declared.filter(({ family, weight, style }) => isFace(face, family, weight, style));
    if (ofFace.length === 0) throw new Error(`La face ${key} est absente du bundle local.`);
    return ofFace.map(({ file, range }) => {
      // Without its range, a subset would claim every character and compete with the other subsets
      // of its face.
      if (!file || !range) throw new Error(`La face ${key} ne fournit pas un contrat WOFF2 complet.`);
      return { ...face, file, range, label: `La police ${key} ${range}` };
    });
  });
  // With font-display: block, text waits for its font instead of first showing in another one.
  const rules = subsets.map(
    async ({ family, style, weight, file, range, label }) =>
      `@font-face{font-family:"${family}";font-style:${style};font-weight:${weight};font-display:block;` +
      `src:url("${await embed(file, label)}") format("woff2");unicode-range:${range};}`,
  );
  // The rules keep the order of `subsets`, whichever file arrives first.
  return (await Promise.all(rules)).join("\n");
};

type DeclaredSubset = { family: string; weight: number; style: string; file: string | null; range: string };

const fontFaceRules = ({ rule, base }: SheetRule): DeclaredSubset[] => {
  if (rule instanceof CSSGroupingRule) return [...rule.cssRules].flatMap((rule) => fontFaceRules({ rule, base }));
  if (!(rule instanceof CSSFontFaceRule)) return [];
  const read = (descriptor: string) => rule.style.getPropertyValue(descriptor).trim();
  // Takes the first WOFF2 source, quoted or not, with its query string if it has one:
  // url("a.woff2?v=1") format("woff2") gives a.woff2?v=1. With no such source the file is null,
  // which `embedFaces` refuses if the face is in use.
  const source = /url\("?([^")]+\.woff2(?:\?[^")]*)?)"?\)\s*format\("?woff2"?\)/.exec(read("src"))?.[1];
  return [
    {
      family: firstFontFamily(read("font-family")),
      weight: readWeight(read("font-weight")),
      style: read("font-style"),
      file: source ? new URL(source, base).href : null,
      range: read("unicode-range"),
    },
  ];
};
