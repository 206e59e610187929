import { useAuth } from "@/core/session/contextAuthentification";
import { useCvActions, useCvSelector } from "../../editing/contextCv";
import { isLocalDraftId } from "../../records/cvId";
import type { SuggestionSection } from "../../records/cvSuggestions";
import { tasmioApi } from "../../tasmioApi";

/** The server reads the saved CV, so what was just typed is saved first, and a CV on the device gets no suggestion. */
export const useCvSuggestionRequest = () => {
  const { utilisateur } = useAuth();
  const isDraft = useCvSelector(({ cvId }) => isLocalDraftId(cvId));
  const { flushSave, getCv } = useCvActions();

  const requestSuggestions = async (section: SuggestionSection, previousSuggestions: string[]) => {
    const cvId = await flushSave();
    if (typeof cvId !== "number")
      throw new Error("Enregistrez les premières informations du CV avant de demander une suggestion.");
    return tasmioApi.cvSuggestions({ cvId, section, previousSuggestions }, getCv());
  };
  return { requestSuggestions, isAvailable: utilisateur !== null && !isDraft };
};
