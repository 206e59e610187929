/*
 * Creates a journal or edits one, with the same form. The page first finds the journal through
 * useJournal and mounts JournalForm only when its starting values are reliable. The form then
 * validates against journalFormSchema, which also turns the metadata text into JSON, and calls the
 * create or the update route. Success marks the accounting queries as outdated and leads back to
 * the list of journals, where cancelling leads too.
 */
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { Button } from "@/ui/buttons/Button";
import { Form } from "@/ui/form/Form";
import { NumberField } from "@/ui/form/NumberField";
import { SelectField } from "@/ui/form/SelectField";
import { SwitchField } from "@/ui/form/SwitchField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { accountingApi } from "../accountingApi";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import { type AccountingJournal, journalCategoryOptions } from "../records/journal";
import { journalDeactivationHint } from "../records/journalSummaries";
import { journalFormSchema, journalFormValues, loadJournal } from "./journalForm";
import { SequenceFields } from "./SequenceFields";
import { useJournal } from "./useJournal";

/**
 * Shared by the back link, the cancel link and the move after saving, so that all three end on the
 * same page.
 */
const listHref = "/espace/comptabilite/settings/journals";

/** The form of a journal; of a new one without `journalId`. */
const AccountingJournalCreatePage = ({ journalId }: { journalId?: number }) => {
  // Without an id this finds no journal and raises nothing; with an id that a settled list lacks,
  // it throws and the page stops here.
  const { journal, journals } = useJournal(journalId);
  // Compared with undefined rather than tested for truth, so that an id of 0 would not pass for a
  // new journal.
  const isNew = journalId === undefined;
  // The form copies the journal once, so not from an answer that the cache had kept.
  const isReady = isNew || (journal && journals.isFetchedAfterMount);

  // Once the form is ready, a reload in the background no longer counts as loading. A failed list
  // matters only when editing: a new journal needs nothing from it, so its form stays usable.
  return (
    <AccountingWorkspace
      title={isNew ? "Nouveau journal" : "Modifier le journal"}
      description="Un journal regroupe les écritures d’une même nature et les numérote."
      backHref={listHref}
      loading={!isReady && journals.isFetching}
      error={!isNew && journals.error}
    >
      {isReady && <JournalForm journal={journal} />}
    </AccountingWorkspace>
  );
};

export default AccountingJournalCreatePage;

/**
 * Whether `journal` is given decides everything that differs here: starting values, route called,
 * re-reading and success message.
 */
const JournalForm = ({ journal }: { journal: AccountingJournal | undefined }) => {
  const router = useAnswerRouter();
  // Without a journal, journalFormValues starts from the default draft. Metadata enters the form
  // as indented JSON text.
  const form = useSchemaForm(journalFormSchema, journalFormValues(journal), {
    // Only a creation passes `creationId` on; an update is already identified by its journalId.
    // `latest` reads the journal again from the API, and is undefined for a new journal, which has
    // nothing to read.
    submit: (draft, creationId) =>
      journal ? accountingApi.updateJournal(journal.journalId, draft) : accountingApi.createJournal(draft, creationId),
    latest: journal && (async () => journalFormValues(await loadJournal(journal))),
    success: journal ? "Journal enregistré." : "Journal créé.",
    failure: "Enregistrement du journal impossible.",
    invalidates: [["comptabilite"]],
    // Runs only after a successful write; a failure leaves the user on the form with what was
    // typed.
    onSuccess: () => router.push(listHref),
  });

  // The hint under the switch follows the journal as loaded, not the switch: it stays in view
  // while the user turns the switch off, and never shows for a new or already inactive journal.
  return (
    <Form form={form} className="flex max-w-3xl flex-col gap-4">
      <SectionHeader mode="card" titre="Identification" infos="">
        <div className="grid gap-3 sm:grid-cols-2">
          <TextField form={form} name="code" label="Code" placeholder="VT" required spellCheck={false} />
          <TextField form={form} name="name" label="Nom" placeholder="Ventes" required />
          <SelectField form={form} name="journalCategory" label="Catégorie" options={journalCategoryOptions} />
          <NumberField form={form} name="displayOrder" label="Ordre d’affichage" required />
        </div>
        <div>
          <SwitchField form={form} name="active" label="Journal actif" />
          {journal?.active && <p className="text-muted text-sm">{journalDeactivationHint(journal)}</p>}
        </div>
      </SectionHeader>
      <SectionHeader
        mode="card"
        titre="Numérotation"
        infos="Une écriture reçoit son numéro quand elle est comptabilisée."
      >
        <div className="grid gap-3 sm:grid-cols-2">
          <SequenceFields form={form} />
        </div>
      </SectionHeader>
      <div className="card">
        <TextAreaField
          form={form}
          name="metadata"
          label="Métadonnées (JSON)"
          rows={3}
          spellCheck={false}
          className="font-mono"
        />
      </div>
      <div className="flex flex-wrap justify-end gap-2 max-sm:*:grow">
        <WorkspaceLink href={listHref} className="btn-blanc" onClick={form.giveUp}>
          Annuler
        </WorkspaceLink>
        <Button type="submit" look="main" busy={form.isSending}>
          Enregistrer le journal
        </Button>
      </div>
    </Form>
  );
};
