import { laidOutPages } from "@tests/helpers/files/plainDocument";
import { layoutFaults, withoutSpaces } from "@tests/helpers/layoutFaults";
import { renderToStaticMarkup } from "react-dom/server";
import { describe, expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { DocumentPreview } from "../preview/DocumentPreview";
import { documentModels } from "../records/documentModels";
import { escapeStrayBrackets } from "../records/richTextTags";
import { letterSignatureOptionsPrefix, type TasmioDocumentDraft } from "../records/tasmioDocument";
import { cvSampleNames } from "../samples/cvSamples";
import { markupRanFlag } from "../samples/hostileCv";
import { sampleLetter } from "../samples/letterSamples";
import { sampleSignature } from "../samples/samplePictures";
import { buildLetterAtoms } from "./buildLetterAtoms";
import { createLetterDocumentDefinition } from "./createLetterDocumentDefinition";

const layOut = async (letter: TasmioDocumentDraft) => {
  const definition = createLetterDocumentDefinition(letter);
  const { container } = await render(<DocumentPreview definition={definition} />);
  return { container, definition, pages: await laidOutPages(container) };
};

/** Plain fields are printed as typed, markup included; of the body, each paragraph and list item. */
const requiredTexts = ({ titre, contenu }: TasmioDocumentDraft) => {
  const { introduction, corps, conclusion, formulePolitesse, signatureNom, signatureImage, ...plainFields } = contenu;
  const body = new DOMParser().parseFromString(escapeStrayBrackets(corps), "text/html").querySelectorAll("p, li");
  const bodyTexts = [...body].map(({ textContent }) => textContent);
  return [titre, ...Object.values(plainFields), introduction, ...bodyTexts, conclusion];
};

const pageCounts = { short: [1], long: [3], hostile: [3, 4] };

describe.each(documentModels.map(({ model }) => model))("letter model %s", (modelId) => {
  test.each(cvSampleNames)("lays out the %s letter", async (name) => {
    const letter = sampleLetter(modelId, name);
    const { container, definition, pages } = await layOut(letter);
    const text = withoutSpaces(pages.map(({ textContent }) => textContent).join(""));

    expect(layoutFaults(pages, definition)).toEqual([]);
    expect(requiredTexts(letter).filter((required) => !text.includes(withoutSpaces(required)))).toEqual([]);
    expect(pageCounts[name]).toContain(pages.length);
    expect(pages.flatMap((page) => [...page.querySelectorAll("img")].map(({ alt }) => alt))).toEqual(["Signature"]);
    expect(container.querySelector("script, style, a, [onclick], [onerror]")).toBeNull();
    expect(document.body.dataset[markupRanFlag]).toBeUndefined();
  });
});

test("a signature placed at the bottom of the page stands on the bottom margin, even where lines are tight", async () => {
  const letter = sampleLetter("classique", "hostile");
  const { pages } = await layOut({ ...letter, apparence: { ...letter.apparence, police: "Poppins", interligne: 1 } });
  const bottomOf = (selector: string) => pages.at(-1)?.querySelector(selector)?.getBoundingClientRect().bottom ?? NaN;

  expect(bottomOf(".cv-signature-footer-block")).toBeCloseTo(bottomOf(".document-pagination-slot"), 0);
});

test("a letter's colour is a colour, or its model's own", () => {
  const letter = sampleLetter("moderne", "short");
  const apparence = { ...letter.apparence, couleurPrincipale: 'url("https://exemple.mg/vu.png")' };
  expect(createLetterDocumentDefinition({ ...letter, apparence })).toMatchObject({
    appearanceStyle: { "--cv-couleur": letter.apparence.couleurPrincipale },
  });
});

test.each([
  ["Lala R.", "", "Lala R."],
  ["", "", "Hanitra Rakotomalala"],
  [{ name: "Lala R." }, "", "Lala R."],
  [{ name: "Lala R.", showNameBelow: true }, sampleSignature, "Lala R."],
  [{ showNameBelow: true }, sampleSignature, "Hanitra Rakotomalala"],
  [{ name: "Lala R." }, sampleSignature, ""],
])("signed %j, with the picture %j: %j", (signer, signatureImage, printed) => {
  const letter = sampleLetter("classique", "short");
  const signatureNom = typeof signer === "string" ? signer : letterSignatureOptionsPrefix + JSON.stringify(signer);
  const atoms = buildLetterAtoms({ ...letter, contenu: { ...letter.contenu, signatureImage, signatureNom } });
  const markup = renderToStaticMarkup(atoms.at(-1)?.element);
  expect(new DOMParser().parseFromString(markup, "text/html").body.textContent).toBe(printed);
});
