import * as v from "valibot";
import {
  amountUpTo,
  fullDate,
  optionalDate,
  recordId,
  requiredText,
  trimmedText,
  wholeNumber,
} from "@/core/records/inputs";
import type { Words } from "@/core/values/words";

const prestationStatuses = ["recue", "en_cours", "prete", "livree", "annulee"] as const;
export type PrestationStatus = (typeof prestationStatuses)[number];

export const prestationStatusWords = {
  recue: ["Reçue", "warning"],
  en_cours: ["En cours", "info"],
  prete: ["Prête", "info"],
  livree: ["Livrée", "good"],
  annulee: "Annulée",
} satisfies Words<PrestationStatus>;

/** The statuses that an edit may give an order, by its stored status. */
export const prestationStatusTransitions: Record<PrestationStatus, readonly PrestationStatus[]> = {
  recue: ["recue", "en_cours", "annulee"],
  en_cours: ["en_cours", "prete", "annulee"],
  prete: ["en_cours", "prete", "livree", "annulee"],
  livree: [],
  annulee: [],
};

export const isClosedStatus = (status: PrestationStatus) => prestationStatusTransitions[status].length === 0;

/** "document": a letter or a job request. */
const documentRef = v.strictObject({ type: v.picklist(["cv", "document"]), id: wholeNumber(1, 2_147_483_647) });
export type PrestationDocumentRef = v.InferOutput<typeof documentRef>;

export const documentRefKey = ({ type, id }: PrestationDocumentRef) => `${type}-${id}`;

/** The body that creates an order: the form and the platform check it with this same schema. */
export const prestationInputSchema = v.object({
  clientNom: requiredText(180),
  referenceClient: trimmedText(180),
  titre: requiredText(180),
  notes: trimmedText(2000),
  prixVente: amountUpTo(999_999_999_999.99, 2),
  echeance: optionalDate,
  documents: v.pipe(
    v.array(documentRef),
    v.maxLength(100, "Une prestation accepte 100 documents au plus."),
    v.check(
      (documents) => new Set(documents.map(documentRefKey)).size === documents.length,
      "Un document ne peut figurer deux fois dans une prestation.",
    ),
  ),
});
export type PrestationInput = v.InferOutput<typeof prestationInputSchema>;

/** `revision` is the one that the order had when it was read. */
export const prestationUpdateSchema = v.object({
  ...prestationInputSchema.entries,
  statut: v.picklist(prestationStatuses),
  revision: recordId(),
});
export type PrestationUpdate = v.InferOutput<typeof prestationUpdateSchema>;

const moment = v.pipe(v.string(), v.isoTimestamp());

const prestationSchema = v.strictObject({
  ...prestationUpdateSchema.entries,
  echeance: v.nullable(fullDate),
  id: recordId(),
  devise: v.pipe(v.string(), v.regex(/^[A-Z]{3}$/)),
  dateCreation: moment,
  dateModification: moment,
  dateLivraison: v.nullable(moment),
});

/** The order of a client for whom the workspace writes documents. Its price is only recorded: nothing is charged. */
export type Prestation = v.InferOutput<typeof prestationSchema>;

export const readPrestations = (answer: unknown): Prestation[] => {
  if (!v.is(v.array(prestationSchema), answer)) throw new Error("La liste des prestations reçue est invalide.");
  return answer;
};

export type PrestationDocumentOption = PrestationDocumentRef & { label: string };

const name = v.nullish(v.string());
const listedCvs = v.array(v.object({ id: recordId(), content: v.object({ prenom: name, nom: name, titre: name }) }));
const listedLetters = v.array(
  v.object({ documentId: recordId(), titre: v.string(), contenu: v.nullish(v.looseObject({})) }),
);

/** A letter’s content is stored as it came: what it holds may be no text. */
const labelOf = (...texts: unknown[]) => texts.filter((text) => typeof text === "string" && text.trim()).join(" · ");

const newestFirst = (one: { id: number }, other: { id: number }) => other.id - one.id;

/** The documents that an order can link to: the CVs, then the letters and job requests. */
export const readDocumentOptions = (cvs: unknown, letters: unknown): PrestationDocumentOption[] => {
  if (!v.is(listedCvs, cvs) || !v.is(listedLetters, letters))
    throw new Error("La liste des documents de l’espace est invalide.");
  return [
    ...cvs
      .map(({ id, content: { prenom, nom, titre } }) => ({
        type: "cv" as const,
        id,
        label: labelOf(prenom, nom, titre) || `CV ${id}`,
      }))
      .sort(newestFirst),
    // A letter is saved even while its title is empty, and a check box needs a name. Many have the same title.
    ...letters
      .map(({ documentId: id, titre, contenu }) => ({
        type: "document" as const,
        id,
        label: labelOf(titre, contenu?.expediteurNom) || `Document ${id}`,
      }))
      .sort(newestFirst),
  ];
};
