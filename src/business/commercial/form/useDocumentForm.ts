import { useQueryClient } from "@tanstack/react-query";
import { useCallback, useEffect, useMemo, useState } from "react";
import { isActiveEspace } from "@/core/api/activeEspace";
import { refreshQueries } from "@/core/api/queryClient";
import { EspaceSwitchError } from "@/core/records/apiErrors";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { describeError, useAction } from "@/ui/data/useAction";
import { useFocusAfterSubmit } from "@/ui/form/useFocusAfterSubmit";
import { showToast } from "@/ui/toasts/showToast";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { buildAutosavePayload, buildExplicitPayload } from "../lines/savePayloads";
import {
  allowsAction,
  type CommercialModule,
  incompleteTexts,
  isDocumentEditable,
  statusFromReply,
} from "../records/workflow";
import { createDocumentSaver, type SaveProgress, type SaveReply } from "./createDocumentSaver";
import { documentKinds } from "./documentKinds";
import { type DocumentContent, type DocumentToOpen, useDocumentContent } from "./useDocumentContent";

const refusals = {
  confirm: "Ce document n’est plus confirmable.",
  send: "Ce document ne peut pas être envoyé.",
  backToDraft: "Ce document ne peut pas être remis en brouillon.",
  cancel: "Ce document ne peut pas être annulé.",
};
const successes = { send: "Devis envoyé.", backToDraft: "Document remis en brouillon.", cancel: "Document annulé." };

type FormAction = keyof typeof refusals;
export type DocumentForm = ReturnType<typeof useDocumentForm>;

/** A quote or an invoice being written: its content, its automatic save and its workflow actions. */
export const useDocumentForm = (module: CommercialModule, toOpen: DocumentToOpen) => {
  const { actions, texts } = documentKinds[module];
  const { content, setContent, stored, taxes, currency, isOpen, isLoading, loadError } = useDocumentContent(
    module,
    toOpen,
  );
  const payload = useMemo(
    () => buildAutosavePayload(content, currency, module, content.documentDate),
    [content, currency, module],
  );

  const [lastReply, setLastReply] = useState<SaveReply>();
  const status = statusFromReply(lastReply, stored?.status ?? "draft");
  const { saver, progress } = useSaver(module, setLastReply);

  const [inputError, setInputError] = useState<string | null>(null);
  const showError = useCallback((error: unknown) => {
    const message = describeError(error, "Opération impossible.");
    setInputError(message);
    showToast("error", message);
  }, []);
  const edit = useCallback(
    (change: (current: DocumentContent) => Partial<DocumentContent>) => {
      setInputError(null);
      setContent((current) => ({ ...current, ...change(current) }));
    },
    [setContent],
  );

  const saveBefore = async (action: FormAction) => {
    if (action === "confirm" || action === "send")
      return saver.saveNow(
        buildExplicitPayload(content, currency, module, content.documentDate, taxes.defaultId),
        payload,
      );
    if (progress.documentId === null) throw new Error("Document non sauvegardé.");
    await saver.settled();
    return progress.documentId;
  };
  const workflow = useAction(
    async (action: FormAction) => {
      const request = actions[action];
      if (!request || !allowsAction(module, status, action)) throw new Error(refusals[action]);
      setInputError(null);
      setLastReply(await request(await saveBefore(action)));
    },
    {
      success: (_, action) => (action === "confirm" ? texts.confirmed : successes[action]),
      invalidates: [[module], ["inventaire"]],
      inlineError: true,
      onError: (error) => showError(error),
    },
  );
  const { element, setSubmission } = useFocusAfterSubmit(workflow.isPending);
  const run = async (action: FormAction) => {
    const focused = document.activeElement;
    await workflow.run(action);
    setSubmission({ focused });
  };
  const isLocked = !isOpen || workflow.isPending || !isDocumentEditable(module, status);

  useEffect(() => {
    if (stored) saver.open(stored.id, buildAutosavePayload(stored, stored.currency, module, stored.documentDate));
  }, [saver, stored, module]);
  useEffect(() => saver.change(isLocked ? null : payload), [saver, isLocked, payload]);

  useToastFeedback({ error: loadError });

  return {
    module,
    texts,
    content,
    edit,
    taxes,
    currency,
    status,
    documentId: progress.documentId,
    saveState: progress.state,
    isOpen,
    isLoading,
    isLocked,
    isBusy: workflow.isPending,
    element,
    run,
    isPartnerMissing: inputError === incompleteTexts[module].partner,
    error: inputError ?? saveErrorOf(progress) ?? loadError ?? null,
    showError,
  };
};

const saveErrorOf = ({ state, error }: SaveProgress) =>
  state === "error" ? describeError(error, "Enregistrement impossible.") : null;

const useSaver = (module: CommercialModule, onReply: (reply: SaveReply) => void) => {
  const queryClient = useQueryClient();
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const [progress, setProgress] = useState<SaveProgress>({ documentId: null, state: "idle", error: null });
  const [saver] = useState(() =>
    createDocumentSaver({
      write: (id, payload) => {
        // A save may leave after the form has gone, and requests go to whichever workspace is active then.
        if (!espaceId || !isActiveEspace(espaceId)) throw new EspaceSwitchError();
        return documentKinds[module].write(id, payload);
      },
      onProgress: (next) => {
        setProgress(next);
        // Here rather than in an effect: the last save may fail after the form has gone.
        const error = saveErrorOf(next);
        if (error) showToast("error", error);
      },
      onSaved: (reply) => {
        onReply(reply);
        void refreshQueries(queryClient, [module]);
      },
    }),
  );
  // Leaving the page just after a key, or after a failed save, must not lose what was typed.
  useEffect(() => saver.leave, [saver]);
  return { saver, progress };
};
