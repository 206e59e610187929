/*
 * Builds the draft of a new letter from a type, a model id, a title and, if there is one, a CV.
 * Both creators end in `newDocument`, which looks up the model, fills in the default content and
 * copies the model's appearance. They differ in the title: one takes it as given, the other trims
 * it and refuses a blank one.
 */
import { joinFilled, joinTelephones } from "../model/cvText";
import type { CvContent, StoredCv } from "./cv";
import { documentModels } from "./documentModels";
import type { TasmioDocumentContent, TasmioDocumentDraft, TasmioDocumentType } from "./tasmioDocument";

/**
 * Every type other than "lettre" gets the second label, unknown strings included.
 */
export const getDocumentTypeLabel = (type: string) => (type === "lettre" ? "Lettre de motivation" : "Demande d’emploi");

export const getDefaultDocumentTitle = (type: TasmioDocumentType) => getDocumentTypeLabel(type);

/**
 * Without a CV this receives `{}`, and each text field comes out empty.
 */
const senderFromCv = (content: Partial<CvContent>) => {
  const text = (field: string) => {
    // A missing or null field counts as empty, but any other value that is not text is an error: a
    // `postal` stored as the number 101 is refused, while "101" passes.
    const value = content[field] ?? "";
    if (typeof value !== "string") throw new Error(`Le champ ${field} du CV doit être un texte.`);
    return value.trim();
  };
  const name = joinFilled(["prenom", "nom"].map(text), " ");
  return {
    expediteurNom: name,
    expediteurAdresse: joinFilled(["adresse", "postal", "ville"].map(text), ", "),
    expediteurTelephone: joinTelephones(content.telephones),
    expediteurEmail: text("email"),
    ville: text("ville"),
    signatureNom: name,
  };
};

/** A letter with only its salutation and closing formula; with a CV, its sender too. */
export const buildDefaultDocumentContent = (type: TasmioDocumentType, cv: StoredCv | null): TasmioDocumentContent => ({
  ...senderFromCv(cv?.content ?? {}),
  destinataireNom: "",
  destinataireFonction: "",
  destinataireEntreprise: "",
  destinataireAdresse: "",
  date: "",
  objet: "",
  civilite: "Madame, Monsieur,",
  introduction: "",
  corps: "",
  conclusion: "",
  formulePolitesse:
    type === "lettre"
      ? "Je vous prie d’agréer, Madame, Monsieur, l’expression de mes salutations distinguées."
      : "Dans l’attente d’une réponse favorable, je vous prie d’agréer, Madame, Monsieur, l’expression de mes salutations respectueuses.",
  signatureImage: "",
});

const newDocument = (
  type: TasmioDocumentType,
  modelId: string,
  titre: string,
  cv: StoredCv | null,
): TasmioDocumentDraft => {
  // The model is looked up before the CV is read, so an unknown id is reported even when a CV
  // field is also invalid.
  const model = documentModels.find(({ model }) => model === modelId);
  if (!model) throw new Error(`Le modèle de document ${modelId} est introuvable.`);
  const contenu = buildDefaultDocumentContent(type, cv);
  // The appearance is spread into a new object because `documentModels` is shared: setting
  // `police` on a draft would otherwise change it for every later letter of that model.
  return { type, titre, modele: model.model, contenu, apparence: { ...model.apparence } };
};

/** For the samples of a model: the title is taken as it is. */
export const createDocumentWithoutCv = (type: TasmioDocumentType, modelId: string, titre: string) =>
  newDocument(type, modelId, titre, null);

export const createDocumentFromModel = (
  type: TasmioDocumentType,
  modelId: string,
  titre: string,
  cv: StoredCv | null,
) => {
  // This runs before the model lookup, so a blank title is the first thing reported. " Candidature
  // " is kept as "Candidature".
  if (!titre.trim()) throw new Error("Le titre du document est obligatoire.");
  return newDocument(type, modelId, titre.trim(), cv);
};
