/*
 * Gives the French wording of an import for each kind of document, with article and gender already
 * applied, so that other code can insert a phrase without knowing the grammar. The letter kinds
 * share one builder, whose return type is also the shape that the handwritten CV entry must
 * follow.
 */
import { getDocumentTypeLabel } from "@/documents/records/createDocument";
import type { TasmioDocumentType } from "@/documents/records/tasmioDocument";
import type { CvImportKind } from "../records/cvImport";

/**
 * Fits only names that are feminine and begin with a consonant, since "de la", "à la" and "une"
 * are fixed. A label "Lettre" would give "de la lettre" and "Importer une lettre".
 */
const letterLabels = (kind: TasmioDocumentType) => {
  // Widened to string because CvImportLabels is inferred from this function: a narrower type would
  // pass into documentName and could shut out "CV".
  const documentName: string = getDocumentTypeLabel(kind);
  const documentNameLower = documentName.toLocaleLowerCase("fr");
  return {
    documentName,
    documentNameLower,
    ofDocument: `de la ${documentNameLower}`,
    toDocument: `à la ${documentNameLower}`,
    pageTitle: `Importer une ${documentNameLower}`,
    pageInfo: `Importez votre ${kind} pour reprendre son contenu et le modifier.`,
    fileLabel: `Fichier ${documentName}`,
    placeholder: `Glissez-déposez votre ${kind}`,
    languageLabel: `Langue de votre ${kind}`,
  };
};

export type CvImportLabels = ReturnType<typeof letterLabels>;

/**
 * The Record type asks for an entry per kind, so a new kind doesn't compile until it has labels.
 * The CV is written out because it is masculine and its abbreviation must stay in capitals.
 */
export const cvImportLabels: Record<CvImportKind, CvImportLabels> = {
  cv: {
    documentName: "CV",
    documentNameLower: "CV",
    ofDocument: "du CV",
    toDocument: "au CV",
    pageTitle: "Importer un CV",
    pageInfo: "Importez votre CV pour reprendre son contenu et personnaliser sa présentation.",
    fileLabel: "Fichier CV",
    placeholder: "Glissez-déposez votre CV",
    languageLabel: "Langue de votre CV",
  },
  lettre: letterLabels("lettre"),
  demande: letterLabels("demande"),
};
