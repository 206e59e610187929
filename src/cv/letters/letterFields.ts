import type { TasmioDocument, TasmioDocumentContent, TasmioDocumentDraft } from "@/documents/records/tasmioDocument";

export const documentSteps = ["document", "expediteur", "destinataire", "redaction"] as const;
export type DocumentStep = (typeof documentSteps)[number];

/** "document" stands for the title. */
export type LetterField = "document" | Exclude<keyof TasmioDocumentContent, "signatureImage">;

export const documentStepTitles: Record<DocumentStep, string> = {
  document: "Document",
  expediteur: "Expéditeur",
  destinataire: "Destinataire",
  redaction: "Rédaction",
};

export const documentStepDescriptions: Record<DocumentStep, string> = {
  document: "Titre, qui s’imprime en haut du document, et contexte de création.",
  expediteur: "Identité et coordonnées de la personne qui envoie le document.",
  destinataire: "Informations sur la personne ou l’organisation destinataire.",
  redaction: "Objet, introduction, développement, conclusion et formule de politesse.",
};

export const documentStepFields: Record<DocumentStep, readonly LetterField[]> = {
  document: ["document"],
  expediteur: ["expediteurNom", "expediteurAdresse", "expediteurTelephone", "expediteurEmail", "ville", "date"],
  destinataire: ["destinataireNom", "destinataireFonction", "destinataireEntreprise", "destinataireAdresse"],
  redaction: ["objet", "civilite", "introduction", "corps", "conclusion", "formulePolitesse", "signatureNom"],
};

export const letterFieldLabels: Record<LetterField, string> = {
  document: "Titre du document",
  expediteurNom: "Nom complet",
  expediteurAdresse: "Adresse",
  expediteurTelephone: "Téléphone",
  expediteurEmail: "Email",
  ville: "Ville",
  date: "Date",
  destinataireNom: "Destinataire",
  destinataireFonction: "Fonction du destinataire",
  destinataireEntreprise: "Entreprise",
  destinataireAdresse: "Adresse du destinataire",
  objet: "Objet",
  civilite: "Civilité",
  introduction: "Introduction",
  corps: "Développement",
  conclusion: "Conclusion",
  formulePolitesse: "Formule de politesse",
  signatureNom: "Signature",
};

export const letterFields = Object.values(documentStepFields).flat();

/** The field that edits a clicked part of the preview. */
export const letterFieldForPreviewSection = (key: string): LetterField | null =>
  key === "signatureImage" ? "signatureNom" : (letterFields.find((field) => field === key) ?? null);

/** The letter's head prints several fields as one block. A click can't tell them apart, so they are edited together. */
export const headStepOf = (field: LetterField) =>
  (["expediteur", "destinataire"] as const).find((step) => documentStepFields[step].includes(field));

export const readLetterField = ({ titre, contenu }: TasmioDocumentDraft, field: LetterField) =>
  field === "document" ? titre : contenu[field];

export const withContent = (document: TasmioDocument, changes: Partial<TasmioDocumentContent>): TasmioDocument => ({
  ...document,
  contenu: { ...document.contenu, ...changes },
});
