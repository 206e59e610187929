import { ApiHttpError, isLostAnswer } from "@/core/records/apiErrors";
import { useAction } from "@/ui/data/useAction";
import { useFocusAfterSubmit } from "@/ui/form/useFocusAfterSubmit";
import { accountingApi } from "../../accountingApi";
import { entryDraftToSend, validateEntryDraft } from "../model/entryDraft";
import type { SheetState } from "./useEntrySheet";

export type EntryCommand = "save" | "submit" | "post" | "reverse" | "duplicate";

/** The requests of the editor. Each one’s answer becomes the entry shown. */
export const useEntryCommands = ({ sheet, latestSheet, show, setRefusal }: SheetState) => {
  const { saved, draft, isChanged } = sheet;

  const save = () => {
    validateEntryDraft(draft);
    const body = entryDraftToSend(draft);
    return saved ? accountingApi.updateEntryDraft(saved.entryId, body) : accountingApi.createEntryDraft(body);
  };

  /** The draft is kept even if what follows fails: a second press must not create a second entry. */
  const saveFirst = async () => {
    const entry = await save();
    show(entry);
    return entry.entryId;
  };

  const requireSaved = (refusal: string) => {
    if (!saved) throw new Error(refusal);
    return saved;
  };

  const saveChangesFirst = async (refusal: string) => {
    const { entryId } = requireSaved(refusal);
    return isChanged ? saveFirst() : entryId;
  };

  const requests = {
    save,
    submit: async () => accountingApi.submitEntry(await saveFirst()),
    post: async () =>
      accountingApi.postEntry(await saveChangesFirst("Enregistrez le brouillon avant de le comptabiliser.")),
    duplicate: async () =>
      accountingApi.duplicateEntry(await saveChangesFirst("L’écriture doit exister avant duplication.")),
    reverse: () => {
      const { entryId, entryNumber } = requireSaved("L’écriture doit exister avant contrepassation.");
      return accountingApi.reverseEntry(entryId, draft.accountingDate, `Contrepassation de ${entryNumber ?? entryId}`);
    },
  };

  /** The entry may have moved on, by a request whose answer was lost or by a colleague. Nothing typed is replaced. */
  const catchUp = async () => {
    const shown = latestSheet();
    if (!shown.saved || shown.isChanged) return;
    const entry = await accountingApi.entry(shown.saved.entryId).catch(() => null);
    if (entry && latestSheet() === shown) show(entry);
  };

  const action = useAction(async (command: EntryCommand) => show(await requests[command]()), {
    keyOf: (command) => command,
    inlineError: true,
    invalidates: [["comptabilite"]],
    onError: (error) => {
      if (isLostAnswer(error) || (error instanceof ApiHttpError && error.status === 409)) void catchUp();
    },
  });
  const { setSubmission } = useFocusAfterSubmit(action.isPending);

  return {
    /** After a step of the workflow the pressed button is gone, so the focus goes to `nextSteps`. */
    run: async (command: EntryCommand, nextSteps: Element | null) => {
      const pressed = document.activeElement;
      setRefusal(null);
      const isDone = await action.run(command);
      setSubmission({ focused: isDone && command !== "save" ? nextSteps : pressed });
    },
    isPending: action.isPending,
    isSaving: ["save", "submit", "post"].some(action.isPendingFor),
    error: action.error,
  };
};
