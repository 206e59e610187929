import { useState } from "react";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { parseInput } from "@/core/records/inputs";
import { isSameValue } from "@/core/values/isSameValue";
import { todayIn } from "@/core/values/timeZones";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { createDocumentFromModel, getDefaultDocumentTitle } from "@/documents/records/createDocument";
import { isWritten } from "@/documents/records/tasmioDocument";
import { useAction } from "@/ui/data/useAction";
import type { Fields } from "@/ui/form/texts/useFields";
import { samePage, useWithReturnTo } from "../editing/editorNavigation";
import { documentGenerationInput, missingJobMessage } from "../records/documentAssistance";
import { tasmioApi } from "../tasmioApi";
import { type DraftBrief, emptyDraftBrief } from "./AiDraftFields";
import { draftingNeedsEspaceMessage } from "./createLetterEditor";
import { documentAssistantPath, documentPreviewPath, type LetterAddress, type LetterId } from "./letterAddress";
import type { DocumentStep } from "./letterFields";
import type { EditedLetter } from "./useTasmioDocumentAutosave";

/** The editor's moves. Each one first creates or saves the document and, with a CV in the address, has it drafted. */
export const useLetterMoves = (
  { type, step, id: idInAddress, model, cvId }: LetterAddress,
  letter: EditedLetter,
  { texts, areSettled }: Pick<Fields, "texts" | "areSettled">,
  { title, brief }: { title: string; brief: DraftBrief },
) => {
  const router = useAnswerRouter();
  const withReturnTo = useWithReturnTo();
  const isLocal = useTenantSubdomain() === null;
  const timeZone = useTimeZone();
  const [drafting, setDrafting] = useState<"idle" | "running" | "failed">("idle");
  const { document } = letter;

  // A mere move never retries a failed draft, and never drafts over a text: only the AI's own button does.
  const draftsOnMove = cvId !== null && drafting !== "failed" && !(document && isWritten(document));
  // The document keeps the title once it is created, and the AI's draft alone makes use of the brief.
  useUnsavedWork(
    () =>
      (!document && title !== getDefaultDocumentTitle(type)) ||
      (draftsOnMove && !isSameValue(brief, emptyDraftBrief)) ||
      texts.isUnsettled(),
  );

  const create = async () => {
    if (cvId !== null && isLocal) throw new Error(draftingNeedsEspaceMessage);
    const cv = cvId === null ? null : await tasmioApi.cv(cvId);
    const blank = createDocumentFromModel(type, model, title, cv);
    return letter.createDocument({ ...blank, contenu: { ...blank.contenu, date: todayIn(timeZone) } });
  };

  const draft = async () => {
    const { emploiRecherche, ...contexteCandidature } = brief;
    if (!emploiRecherche.trim()) throw new Error(missingJobMessage);
    const request = parseInput(documentGenerationInput, { cvId, emploiRecherche, contexteCandidature });
    setDrafting("running");
    try {
      await letter.draftFromCv(request);
      setDrafting("idle");
    } catch (error) {
      setDrafting("failed");
      throw error;
    }
  };

  /** The document exists by now: a reload or Back must find it, and not start another. */
  const stayWithDocument = (id: LetterId) => {
    const path = withReturnTo(documentAssistantPath(type, step, id));
    router.replace(cvId === null ? path : `${path}&cvId=${cvId}`, { scroll: false });
  };

  const move = useAction(
    async (target: DocumentStep | "preview", withDraft: boolean) => {
      if (letter.id !== null && !letter.document) return letter.reload();
      // Why it failed stands above the form already.
      const saved = await letter.flushSave().catch(() => undefined);
      if (saved === undefined) return;
      const id = saved ?? (await create());
      if (id !== idInAddress) stayWithDocument(id);
      if (withDraft) await draft();
      const path = target === "preview" ? documentPreviewPath(type, id) : documentAssistantPath(type, target, id);
      const isElsewhere = target !== step || id !== idInAddress || cvId !== null;
      if (isElsewhere) router.push(withReturnTo(path), samePage);
    },
    {
      inlineError: true,
      confirm: (_target, withDraft) =>
        withDraft && document && isWritten(document)
          ? {
              title: "Remplacer le texte actuel ?",
              text: "L’IA réécrit l’objet, l’introduction, le développement et la conclusion. Votre texte sera perdu.",
              confirmButtonText: "Remplacer",
              danger: true,
            }
          : null,
    },
  );

  return {
    /** A date that was only begun would be lost with its section: the field says so first. */
    goTo: async (target: DocumentStep | "preview") => (await areSettled()) && move.run(target, draftsOnMove),
    draftWithAi: () => move.run("redaction", cvId !== null),
    isGenerating: drafting === "running",
    error: move.error,
    cause: move.cause,
  };
};
