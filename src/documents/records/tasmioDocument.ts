/** "lettre": a cover letter; "demande": a job request. */
export type TasmioDocumentType = "lettre" | "demande";

export type TasmioDocumentContent = {
  expediteurNom: string;
  expediteurAdresse: string;
  expediteurTelephone: string;
  expediteurEmail: string;
  destinataireNom: string;
  destinataireFonction: string;
  destinataireEntreprise: string;
  destinataireAdresse: string;
  ville: string;
  date: string;
  objet: string;
  civilite: string;
  /** This field and the next three hold plain text or rich-text markup. */
  introduction: string;
  corps: string;
  conclusion: string;
  formulePolitesse: string;
  /** The signer's name, or `letterSignatureOptionsPrefix` followed by the signature options as JSON. */
  signatureNom: string;
  /** The stored path of the handwritten signature. */
  signatureImage: string;
};

export const letterSignatureOptionsPrefix = "__TASMIO_SIGNATURE_OPTIONS__:";

/** The text size is in points, the paragraph spacing and the margins in millimetres. */
export type TasmioDocumentAppearance = {
  couleurPrincipale: string;
  police: string;
  tailleTexte: number;
  interligne: number;
  espacementParagraphes: number;
  margeHaut: number;
  margeDroite: number;
  margeBas: number;
  margeGauche: number;
  alignement: "justify" | "left";
};

/** What a person writes and chooses; the server or the local draft adds the ids and dates. */
export type TasmioDocumentDraft = {
  type: TasmioDocumentType;
  titre: string;
  modele: string;
  contenu: TasmioDocumentContent;
  apparence: TasmioDocumentAppearance;
};

/** Both ids are 0 in a local draft. */
export type TasmioDocument = TasmioDocumentDraft & {
  documentId: number;
  espaceId: number;
  dateCreation: string;
  dateModification: string;
};

/** Whether a letter says more than its salutation and its closing formula. */
export const isWritten = ({ contenu }: Pick<TasmioDocument, "contenu">) =>
  [contenu.objet, contenu.introduction, contenu.corps, contenu.conclusion].some((text) => text.trim());
