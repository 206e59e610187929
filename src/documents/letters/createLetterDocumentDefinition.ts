import type { DocumentDefinition } from "../atoms/documentDefinition";
import { isCvSectionTitle } from "../atoms/isCvSectionTitle";
import { colorVariables } from "../model/colorVariables";
import { colorOr } from "../records/cvRender";
import { documentModels } from "../records/documentModels";
import type { TasmioDocumentDraft } from "../records/tasmioDocument";
import { buildLetterAtoms } from "./buildLetterAtoms";
import "./letters.css";

/** A letter or job request, ready for the A4 paginator. */
export const createLetterDocumentDefinition = (letter: TasmioDocumentDraft): DocumentDefinition => {
  const { modele, apparence } = letter;
  const ownColor = documentModels.find(({ model }) => model === modele)?.apparence.couleurPrincipale ?? "#111827";
  return {
    key: `tasmio-document:${modele}`,
    columns: [buildLetterAtoms(letter)],
    margins: {
      top: apparence.margeHaut,
      right: apparence.margeDroite,
      bottom: apparence.margeBas,
      left: apparence.margeGauche,
    },
    appearanceStyle: {
      fontFamily: apparence.police,
      fontSize: `${apparence.tailleTexte}pt`,
      "--cv-line-height": String(apparence.interligne),
      "--cv-section-gap": "0mm",
      "--cv-paragraph-gap": `${apparence.espacementParagraphes}mm`,
      ...colorVariables(colorOr(apparence.couleurPrincipale, ownColor)),
      "--cv-document-text-align": apparence.alignement,
    },
    pageStyle: {},
    containerClass: null,
    columnClasses: [null],
    sectionClass: () => "cv-section cv-document-section",
    pageClass: () => `cv-document-page cv-document-model-${modele}`,
    renderBackground: () => null,
    renderColumnHeader: () => null,
    columnStyle: () => null,
    isSectionTitle: isCvSectionTitle,
  };
};
