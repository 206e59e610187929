/*
 * Shows a card for each active journal, with its counts of posted and unposted entries. The list
 * comes from the query shared with the other journal pages and is narrowed here, before QueryView
 * sees it. A card leads to the journal's entries, and its main button to a new entry in that
 * journal.
 */
import { Plus } from "lucide-react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { QueryView } from "@/ui/data/QueryView";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { useAccountingJournals } from "../accountingQueries";
import { formatFigure } from "../frame/formatFigure";

/** The cards of the active journals. */
export const AccountingJournalHomePage = () => {
  const router = useWorkspaceRouter();
  const journals = useAccountingJournals();

  // Filtering comes before QueryView so that a list of inactive journals alone counts as empty
  // rather than giving a blank grid. While there is no answer `data` stays undefined, which keeps
  // "not loaded" apart from "none active".
  return (
    <QueryView
      query={{ ...journals, data: journals.data?.filter(({ active }) => active) }}
      loading="Chargement des journaux comptables"
      skeleton={<CardsSkeleton />}
      empty={<EmptyState />}
    >
      {(activeJournals) => (
        <CardAccueilGrid>
          {activeJournals.map(({ journalId, name, usage }) => (
            <CardAccueil
              key={journalId}
              eyebrow="Journal actif"
              title={name}
              fields={[
                { label: "Écritures comptabilisées", value: formatFigure(usage.postedEntryCount) },
                { label: "Écritures à comptabiliser", value: formatFigure(usage.unpostedEntryCount) },
              ]}
              primaryAction={{
                label: "Saisir une écriture",
                icon: <Plus size={18} strokeWidth={1.75} aria-hidden />,
                // The journal travels as a query parameter, the same link as on the journal's own
                // page.
                onClick: () => router.push(`/espace/comptabilite/entries/new?journalId=${journalId}`),
              }}
              onOpen={() => router.push(`/espace/comptabilite/journals/${journalId}`)}
            />
          ))}
        </CardAccueilGrid>
      )}
    </QueryView>
  );
};
