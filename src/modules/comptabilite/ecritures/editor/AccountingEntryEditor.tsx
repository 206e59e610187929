import { Plus } from "lucide-react";
import { type PropsWithChildren, useEffect, useEffectEvent, useRef, useState } from "react";
import { FormulaireOperation } from "@/business/operation/FormulaireOperation";
import { useReturnHere } from "@/core/navigation/useReturnHere";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { unsavedCopies } from "@/core/session/unsavedCopies";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { useToday } from "@/core/workspace/espaceTime";
import { useMay } from "@/core/workspace/useMay";
import { loadFailure } from "@/ui/data/QueryView";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { useDocumentOwner } from "@/ui/form/autosave/useDocumentOwner";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { accountingApi } from "../../accountingApi";
import { useAccountingResource } from "../../accountingQueries";
import { StoppedPageError } from "../../frame/StoppedPage";
import { type AccountingEntry, entryTitle, shownStatusOf, shownStatusWords } from "../../records/entry";
import { entryBalance } from "../model/entryDraft";
import { type EntrySheet, hasChanges, newEntrySheet, savedEntrySheet, withToday } from "../model/entrySheet";
import { deletedMessage, describeClosing } from "../model/entryTexts";
import { EntryCommandButtons, offeredCommands } from "./EntryCommandButtons";
import { EntryControl, EntryTotals } from "./EntryControl";
import { EntryHeaderFields } from "./EntryHeaderFields";
import { EntryLines, EntryLinesHeader, LineButtons } from "./EntryLines";
import { UnsavedEntryText } from "./UnsavedEntryText";
import { type EditorLists, useEditorLists } from "./useEditorLists";
import { type EntryCommand, useEntryCommands } from "./useEntryCommands";
import { useEntryPartner } from "./useEntryPartner";
import { useEntrySheet } from "./useEntrySheet";

type EditorProps = {
  entryId: number | null;
  initialJournalId: number | null;
  /** Gets the id of a new entry once it is saved. */
  onCreated?: (entryId: number) => void;
};

/** By the status shown, and followed by the link to the page on which it was decided. */
const validationNotes: Partial<Record<keyof typeof shownStatusWords, string>> = {
  pending_validation: "Cette écriture attend sa validation.",
  approved: "Cette écriture est approuvée et peut être comptabilisée.",
  rejected: "Cette écriture a été rejetée. Le motif est sur la page",
};

/** The one screen on which an entry is typed, saved, submitted, posted, reversed and duplicated. */
export const AccountingEntryEditor = ({ entryId, initialJournalId, onCreated }: EditorProps) => {
  /** The entry that was left for the page which mends its refusal. */
  const owner = useDocumentOwner();
  const keyOfCopy = (id?: number) => unsavedCopies.keyFor(`${owner}:entry:${id ?? "new"}`, "");
  const copyKey = keyOfCopy(entryId ?? undefined);
  const [left] = useState(() => unsavedCopies.read<EntrySheet>(copyKey));
  useEffect(() => unsavedCopies.remove(copyKey), [copyKey]);

  const lists = useEditorLists();
  const entry = useAccountingResource(
    ["entry", entryId],
    entryId === null ? null : () => accountingApi.entry(entryId),
    { noCache: true, refreshOnFocus: true },
  );

  const isReady = lists.baseCurrency !== undefined && (entryId === null || entry.data !== undefined);
  const loadError = (!isReady && entry.error) || lists.error;
  return (
    <EntryForm
      // An empty, locked form stands in until there is something to copy.
      key={String(isReady)}
      {...{ isReady, initialJournalId, lists, keyOfCopy, left, onCreated }}
      unsavedTitle={entryId === null ? "Nouvelle écriture" : "Écriture comptable"}
      entry={entry.data}
      isLoading={lists.isLoading || entry.isLoading}
      loadError={loadError ? getErrorMessage(loadError, loadFailure) : null}
    />
  );
};

type EntryFormProps = Pick<EditorProps, "initialJournalId" | "onCreated"> & {
  keyOfCopy: (entryId?: number) => string;
  left: EntrySheet | null;
  entry: AccountingEntry | undefined;
  lists: EditorLists;
  unsavedTitle: string;
  isReady: boolean;
  isLoading: boolean;
  loadError: string | null;
};

const EntryForm = (props: EntryFormProps) => {
  const { entry, initialJournalId, lists, keyOfCopy, left, onCreated, unsavedTitle, isReady, isLoading, loadError } =
    props;
  const today = useToday();
  const currency = useAccountingCurrency();
  const { journals, choices, baseCurrency = currency } = lists;
  const state = useEntrySheet(() => {
    if (isReady && left) return left;
    return entry ? savedEntrySheet(entry) : newEntrySheet(initialJournalId, baseCurrency, today);
  }, keyOfCopy);
  const { sheet, edit, setRefusal } = state;
  const { saved, isDeleted = false } = sheet;
  const status = saved?.status ?? "draft";
  const isEditable = status === "draft" && !isDeleted;
  // Somebody else has taken it further while this person was typing: the form shows what the books hold.
  const isOvertaken = status !== "draft" && !isDeleted && hasChanges(sheet);
  const draft = isOvertaken ? sheet.start : sheet.draft;
  const closing = isDeleted ? deletedMessage : isOvertaken ? describeClosing(status) : null;
  const partner = useEntryPartner({ ...state, sheet: { ...sheet, draft } }, lists);
  const commands = useEntryCommands(state, partner.settle);
  const { areSettled } = commands.fields;
  const headerButtons = useRef<HTMLFieldSetElement>(null);
  const returnHere = useReturnHere();
  const mayDecide = useMay()("comptabilite.update");

  useEffect(() => edit((current) => withToday(current, today)), [edit, today]);

  const follow = useEffectEvent((latest: AccountingEntry) => {
    if (latest !== saved && latest.entryId === saved?.entryId && !hasChanges(sheet)) state.show(latest);
  });
  // Who comes back to an entry without having typed in it sees it as it is today.
  useEffect(() => {
    if (entry) follow(entry);
  }, [entry]);

  const reportCreation = useEffectEvent((id: number) => onCreated?.(id));
  const savedId = saved?.entryId;
  useEffect(() => {
    if (savedId && !entry) reportCreation(savedId);
  }, [savedId, entry]);

  const findJournal = (id: number) => journals.data?.find(({ journalId }) => journalId === id);
  // A list from the cache may not know a journal that was just created.
  const areJournalsFresh = journals.isSuccess && !journals.isFetching;
  const isStopped = initialJournalId !== null && !saved && areJournalsFresh && !findJournal(initialJournalId)?.active;
  // Once somebody has typed, the text stays: another journal can be chosen.
  if (isStopped && !hasChanges(sheet))
    throw new StoppedPageError("Le journal présélectionné est introuvable ou inactif.");

  const category = findJournal(draft.journalId)?.journalCategory ?? null;
  const balance = entryBalance(draft.lines);
  const isLocked = !isReady || !isEditable;
  const buttons = {
    isBusy: !isReady || commands.isPending || partner.isResolving,
    isPendingFor: commands.isPendingFor,
    onRun: (command: EntryCommand) => commands.run(command, headerButtons.current),
  };
  const lines = { edit, choices, category, baseCurrency, isLocked, onError: setRefusal };
  const offered = isDeleted ? [] : offeredCommands(saved);
  const shownStatus = saved ? shownStatusOf(saved) : "draft";
  const validationNote = validationNotes[shownStatus];
  const validationLink = validationNote && (
    <PageLink href={`/espace/comptabilite/validation?${returnHere}`}>
      {shownStatus === "pending_validation" && mayDecide ? "Approuver ou rejeter" : "Validation"}
    </PageLink>
  );
  // A reversal is shown at its original’s address, so the link to the original loads no page.
  const onOpenOrigin = () => entry && entry.entryId === saved?.reversedEntryId && state.show(entry);

  return (
    <FormulaireOperation
      fields={commands.fields}
      adapter={{ moduleId: "comptabilite" }}
      title={saved ? entryTitle(saved) : unsavedTitle}
      description="Renseignez votre opération et répartissez les montants au débit et au crédit."
      documentLabel="Écriture comptable"
      status={
        !isDeleted && (
          <div className="flex flex-wrap items-center gap-3">
            <StatusWord words={shownStatusWords} value={shownStatus} />
            {validationLink}
          </div>
        )
      }
      accountingEditable={isEditable}
      loading={isLoading}
      isSending={commands.isSending}
      error={closing ?? state.refusal ?? commands.error ?? partner.error ?? loadError}
      errorAction={
        commands.isPeriodMissing && (
          <PageLink href={`/espace/comptabilite/settings/periods?${returnHere}`} onClick={state.keepCopy}>
            Exercices et périodes
          </PageLink>
        )
      }
      submitsOnEnter={false}
      onSubmit={() => {}}
      actions={
        <fieldset
          ref={headerButtons}
          aria-label="Étapes suivantes"
          tabIndex={-1}
          className="flex min-w-0 flex-row-reverse flex-wrap justify-end gap-2 outline-none"
        >
          <EntryCommandButtons commands={offered} {...buttons} />
          {!isEditable && (
            <WorkspaceLink href="/espace/comptabilite/entries/new" className="btn-blanc">
              <Plus size={20} strokeWidth={1.75} aria-hidden />
              {/* On a phone the steps take the line. */}
              <span className="max-sm:sr-only">Nouvelle écriture</span>
            </WorkspaceLink>
          )}
        </fieldset>
      }
      header={
        <>
          {isOvertaken && <UnsavedEntryText sheet={sheet} accounts={choices.accounts} />}
          <EntryHeaderFields
            {...{ draft, partner, ...lines }}
            journals={journals.data ?? []}
            missingField={commands.missingField}
          />
        </>
      }
      linesHeader={<EntryLinesHeader {...lines} areSettled={areSettled} />}
      lines={
        <EntryLines
          draft={draft}
          isEditable={isEditable}
          marksAccounts={commands.missingField === "accountId"}
          {...lines}
        />
      }
      footer={
        <div className="flex flex-col gap-3">
          <EntryTotals balance={balance} />
          {/* Repeated where the typing ends: the way back up leads through every field of every line. */}
          {isEditable && (
            <div className="flex flex-wrap gap-2 @max-2xl:*:grow">
              <LineButtons {...lines} areSettled={areSettled} />
              {/* On a line of its own, "Comptabiliser" would come to stand where "Enregistrer" was. */}
              <div className="flex flex-1 basis-72 flex-row-reverse flex-wrap gap-2 @max-2xl:*:grow @max-4xl:*:nth-3:hidden">
                <EntryCommandButtons commands={offered.filter((command) => command !== "duplicate")} {...buttons} />
              </div>
            </div>
          )}
          {validationLink && (
            <p>
              {validationNote} {validationLink}
            </p>
          )}
        </div>
      }
      aside={<EntryControl {...{ saved, balance, isLocked, onOpenOrigin }} currency={draft.documentCurrency} />}
    />
  );
};

/** For those who may open the page. */
const PageLink = ({ href, onClick, children }: PropsWithChildren<{ href: string; onClick?: () => void }>) =>
  useAccessControl().canAccessHref(href) && (
    <WorkspaceLink href={href} onClick={onClick} className="font-semibold text-accent underline">
      {children}
    </WorkspaceLink>
  );
