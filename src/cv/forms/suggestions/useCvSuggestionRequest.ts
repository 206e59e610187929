import { useCvActions } from "../../editing/contextCv";
import { type CvId, isLocalDraftId } from "../../records/cvId";
import type { SuggestionSection } from "../../records/cvSuggestions";
import { tasmioApi } from "../../tasmioApi";

const resolveSuggestionCvId = (cvId: CvId | null) => {
  if (cvId === null) throw new Error("Enregistrez les premières informations du CV avant de demander une suggestion.");
  if (isLocalDraftId(cvId))
    throw new Error("L’assistance rédactionnelle nécessite un CV enregistré dans votre espace.");
  return cvId;
};

/** The server reads the saved CV, so what was just typed is saved first. */
export const useCvSuggestionRequest = () => {
  const { flushSave } = useCvActions();
  return async (section: SuggestionSection, previousSuggestions: string[]) =>
    tasmioApi.cvSuggestions({ cvId: resolveSuggestionCvId(await flushSave()), section, previousSuggestions });
};
