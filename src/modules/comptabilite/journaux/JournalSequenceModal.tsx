/*
 * Edits a journal's numbering alone, in a window over the list of journals. The form holds all the
 * journal's values, because SequenceFields works on that shape, but the submit goes to the
 * numbering route and not to the one that updates the whole journal. A successful save closes the
 * window.
 */
import { parseInput } from "@/core/records/inputs";
import { FormModal } from "@/ui/form/FormModal";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { accountingApi } from "../accountingApi";
import { type AccountingJournal, journalSequenceSchema } from "../records/journal";
import { journalSequenceSummary } from "../records/journalSummaries";
import { journalFormSchema, journalFormValues, loadJournal } from "./journalForm";
import { SequenceFields } from "./SequenceFields";

export const JournalSequenceModal = ({ journal, onClose }: { journal: AccountingJournal; onClose: () => void }) => {
  const form = useSchemaForm(journalFormSchema, journalFormValues(journal), {
    // The draft passes through journalSequenceSchema first, as the form's own schema describes a
    // whole journal and this route takes only the numbering.
    submit: (draft) => accountingApi.updateJournalSequence(journal.journalId, parseInput(journalSequenceSchema, draft)),
    // Read from the API again and shaped like the starting values, so that the two can be compared
    // field by field.
    latest: async () => journalFormValues(await loadJournal(journal)),
    success: "Numérotation enregistrée.",
    failure: "Enregistrement de la numérotation impossible.",
    invalidates: [["comptabilite"]],
    onSuccess: onClose,
  });

  return (
    <FormModal
      form={form}
      titre={`Numérotation du journal ${journal.code}`}
      submitLabel="Enregistrer la numérotation"
      className="grid gap-3 sm:grid-cols-2"
      onClose={onClose}
    >
      <p className="col-span-full text-muted">
        Compteurs : {journalSequenceSummary(journal)}. Les numéros déjà attribués ne changent pas, et le premier numéro
        ne vaut que pour un nouveau compteur.
      </p>
      <SequenceFields form={form} />
    </FormModal>
  );
};
