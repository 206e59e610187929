/*
 * Holds the limits and schemas of two AI requests: one rewrites or renews a single passage of a
 * letter, the other generates a document from a saved CV. The request types are inferred from the
 * schemas, so they change together.
 */
import * as v from "valibot";
import { recordId, requiredText, trimmedText } from "@/core/records/inputs";

/** The texts of a letter that the AI can help with. */
export const letterPassages = ["introduction", "corps", "conclusion", "formulePolitesse"] as const;
export type LetterPassage = (typeof letterPassages)[number];

export const longestPrompt = 600;
export const longestTarget = 120;
export const longestDetail = 1000;

/**
 * `previousSuggestion` may be null, but its key must be present.
 */
export const documentSuggestionInput = v.object({
  section: v.picklist(letterPassages),
  mode: v.picklist(["reformuler", "nouvelleVersion"]),
  prompt: requiredText(longestPrompt),
  previousSuggestion: v.nullable(v.string()),
});
export type DocumentSuggestionRequest = v.InferOutput<typeof documentSuggestionInput>;

export const missingJobMessage =
  "Indiquez le poste, le stage ou l’alternance recherché pour générer le document à partir du CV.";

/**
 * The job sought is required and has its own message when missing. `objectif` and `ton` must each
 * be one of the listed values.
 */
export const documentGenerationInput = v.object({
  cvId: recordId(),
  emploiRecherche: requiredText(longestDetail, missingJobMessage),
  contexteCandidature: v.object({
    objectif: v.picklist(["emploi", "stage", "alternance"]),
    ton: v.picklist(["naturel", "formel", "direct"]),
    entrepriseCible: trimmedText(longestTarget),
    secteurCible: trimmedText(longestTarget),
    motivation: trimmedText(longestDetail),
    elementsAValoriser: trimmedText(longestDetail),
  }),
});
export type DocumentGenerationRequest = v.InferOutput<typeof documentGenerationInput>;
