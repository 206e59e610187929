import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { useAction } from "@/ui/data/useAction";
import type { Fields } from "@/ui/form/texts/useFields";
import { useCvActions, useCvSelector } from "../editing/contextCv";
import { samePage, useWithReturnTo } from "../editing/editorNavigation";
import { type CvId, isLocalDraftId } from "../records/cvId";

export type CvEditorMode = "questionnaire" | "formulaire";

/** A CV that has no id yet keeps its model in the address. */
export const cvAssistantQuery = (id: CvId | null, mode: CvEditorMode, model: string | null = null) => {
  const query = new URLSearchParams();
  if (id !== null) query.set(isLocalDraftId(id) ? "localId" : "id", String(id));
  else if (model) query.set("model", model);
  query.set("mode", mode);
  return `?${query}`;
};

export type CvEditorNavigation = ReturnType<typeof useCvEditorNavigation>;

/** The editor's mode, and its moves. Each move saves first, and doesn't happen when the save fails. */
export const useCvEditorNavigation = (step: string, { texts, areSettled }: Pick<Fields, "texts" | "areSettled">) => {
  const router = useAnswerRouter();
  const query = useWorkspaceSearchParams();
  const withReturnTo = useWithReturnTo();
  const cvId = useCvSelector((state) => state.cvId);
  const { enqueueSave, flushSave } = useCvActions();

  const hasIdInAddress = Boolean(query.get("localId") || query.get("id"));
  const askedMode = query.get("mode");
  const defaultMode = hasIdInAddress ? "formulaire" : "questionnaire";
  const mode = askedMode === "questionnaire" || askedMode === "formulaire" ? askedMode : defaultMode;

  const pathOfStep = (target: string, targetMode = mode, id = cvId) =>
    withReturnTo(`/espace/tasmio/assistant-cv/${target}${cvAssistantQuery(id, targetMode, query.get("model"))}`);

  /** An untouched new CV is created too, for the pages that need its id. */
  const saveWhole = () => {
    if (cvId === null) enqueueSave();
    return flushSave();
  };

  const move = useAction(
    async (target: string, targetMode: CvEditorMode = mode) => {
      const id = await (targetMode === mode ? flushSave() : saveWhole());
      const isElsewhere = target !== step || targetMode !== mode;
      if (isElsewhere) router.push(pathOfStep(target, targetMode, id), samePage);
    },
    { inlineError: true },
  );

  const preview = useAction(
    async () => {
      const id = await saveWhole();
      if (id === null) throw new Error("id du CV requis pour ouvrir l’aperçu TASMIO.");
      router.push(withReturnTo(`/espace/tasmio/apercu/cv/${encodeURIComponent(id)}`), samePage);
    },
    { inlineError: true, failure: "Impossible d’ouvrir l’aperçu TASMIO." },
  );

  // A date that was only begun would be lost with its section: the field says so first.
  useUnsavedWork(texts.isUnsettled);

  return {
    mode,
    pathOfStep,
    /** The first save has created the CV, and a reload would not find it yet. */
    isIdMissingFromAddress: cvId !== null && !hasIdInAddress,
    /** Resolves to whether the CV was saved. */
    goTo: async (...to: Parameters<typeof move.run>) => (await areSettled()) && move.run(...to),
    preview: { ...preview, run: async () => (await areSettled()) && preview.run() },
  };
};
