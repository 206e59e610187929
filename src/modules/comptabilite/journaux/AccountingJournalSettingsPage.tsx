/*
 * Manages the journals: their settings, their numbering and whether they are active. The page
 * loads the list and holds the two things the cards share, the journal whose numbering is open and
 * the action that switches a journal on or off. Each card only reports clicks and shows summaries
 * worked out from its journal. Switching reads the journal again before writing, then marks the
 * accounting queries as outdated so that the cards reload.
 */
import { BookOpen, Plus } from "lucide-react";
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { MenuModal } from "@/ui/menu/MenuModal";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { accountingApi } from "../accountingApi";
import { useAccountingJournals } from "../accountingQueries";
import { codeAndName } from "../frame/codeAndName";
import { ActiveStatus } from "../frame/statusColumn";
import { type AccountingJournal, journalCategoryOptions } from "../records/journal";
import {
  activeUseCount,
  journalDeactivationHint,
  journalSequenceSummary,
  journalUsageSummary,
} from "../records/journalSummaries";
import { JournalSequenceModal } from "./JournalSequenceModal";
import { journalDraftFrom, loadJournal, parseJournalCategory } from "./journalForm";

const AccountingJournalSettingsPage = () => {
  // Not narrowed to the active journals, unlike the home cards: an inactive one must be listed
  // here to be reactivated.
  const journals = useAccountingJournals();

  // The journal whose numbering window is open, as it was when clicked; null when the window is
  // closed.
  const [numbered, setNumbered] = useState<AccountingJournal | null>(null);
  const toggle = useAction(
    async (journal: AccountingJournal) => {
      // The route takes the whole journal, which may have changed since the list was loaded.
      const draft = journalDraftFrom(await loadJournal(journal));
      // The new state is the opposite of what the card showed, not of what was just read. If a
      // colleague has meanwhile deactivated the journal, a click on "Désactiver" writes false
      // again instead of switching it back on. The other fields come from the fresh draft, so that
      // their changes survive.
      return accountingApi.updateJournal(journal.journalId, { ...draft, active: !journal.active });
    },
    {
      keyOf: ({ journalId }) => journalId,
      // Only a deactivation asks first; reactivating has no question, hence null.
      confirm: (journal) =>
        journal.active
          ? {
              title: `Désactiver le journal ${journal.name} ?`,
              text: journalDeactivationHint(journal),
              confirmButtonText: "Désactiver le journal",
              danger: true,
            }
          : null,
      // `active` is the state before the write, which is why true gives "désactivé".
      success: (_answer, { active }) => (active ? "Journal désactivé." : "Journal réactivé."),
      failure: "Modification du journal impossible.",
      invalidates: [["comptabilite"]],
    },
  );

  const newLink = (
    <WorkspaceLink href="/espace/comptabilite/journals/new" className="btn-principal">
      <Plus size={20} strokeWidth={1.75} aria-hidden />
      Nouveau journal
    </WorkspaceLink>
  );
  // The numbering window is mounted only while a journal is chosen, so each opening starts a new
  // form and drops what was typed and not saved.
  return (
    <PageHeader titre="Journaux" infos="Réglez vos journaux et la numérotation de leurs écritures." action={newLink}>
      <QueryView
        query={journals}
        loading="Chargement des journaux comptables"
        skeleton={<CardsSkeleton />}
        empty={
          <EmptyState icon={BookOpen} titre="Aucun journal" text="Créez un journal pour y saisir des écritures." />
        }
      >
        {(rows) => (
          <CardAccueilGrid>
            {rows.map((journal) => (
              <JournalCard
                key={journal.journalId}
                journal={journal}
                onNumbering={() => setNumbered(journal)}
                onToggle={() => toggle.run(journal)}
              />
            ))}
          </CardAccueilGrid>
        )}
      </QueryView>
      {numbered && <JournalSequenceModal journal={numbered} onClose={() => setNumbered(null)} />}
    </PageHeader>
  );
};

export default AccountingJournalSettingsPage;

/**
 * onToggle may return anything, since the card ignores the result of the action it starts.
 */
type JournalCardProps = { journal: AccountingJournal; onNumbering: () => void; onToggle: () => unknown };

const JournalCard = ({ journal, onNumbering, onToggle }: JournalCardProps) => {
  const router = useWorkspaceRouter();
  const { journalId, name, active } = journal;
  // Put through the draft schema's category field, so that it can be compared with the values of
  // the options below.
  const category = parseJournalCategory(journal.journalCategory);
  // Shared by a click on the card and by the "Modifier" item of the menu.
  const edit = () => router.push(`/espace/comptabilite/journals/${journalId}/edit`);

  // The menu offers the switch that fits the current state. "Désactiver" is greyed out while
  // activeUseCount is above 0: a count of 2 blocks it, 0 allows it. The hint about deactivation
  // appears only on an active journal; "Réactiver" has no such condition. A category without a
  // matching option leaves the eyebrow undefined.
  return (
    <CardAccueil
      eyebrow={journalCategoryOptions.find(({ value }) => value === category)?.label}
      title={codeAndName(journal)}
      statusNode={<ActiveStatus active={active} />}
      muted={!active}
      fields={[
        { label: "Numérotation", value: journalSequenceSummary(journal) },
        { label: "Utilisation", value: journalUsageSummary(journal), fullWidth: true },
        ...(active ? [{ label: "Désactivation", value: journalDeactivationHint(journal), fullWidth: true }] : []),
      ]}
      onOpen={edit}
      menu={
        <MenuModal
          placement="bottom-right"
          ariaLabel={`Actions sur le journal ${name}`}
          items={[
            { label: "Modifier", onClick: edit },
            { label: "Numérotation", onClick: onNumbering },
            active
              ? { label: "Désactiver", danger: true, disabled: activeUseCount(journal) > 0, onClick: onToggle }
              : { label: "Réactiver", onClick: onToggle },
          ]}
        />
      }
    />
  );
};
