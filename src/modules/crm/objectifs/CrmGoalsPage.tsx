/*
 * Lists the sales goals of one month with the amount won and the progress towards each. The
 * selected month is the centre of the page: it keys the goals query, fills the month filter and is
 * the starting month of a new goal. Members with the settings permission can also open the modal
 * to create or edit a goal. A successful save closes it and moves the page to the month of the
 * saved goal, while a failed one leaves it open and fetches the goals again.
 */
import { Plus, Target } from "lucide-react";
import { useState } from "react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { searchRows } from "@/core/values/searchRows";
import { useToday } from "@/core/workspace/espaceTime";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { crmApi } from "../crmApi";
import { useCrmMembers } from "../crmQueries";
import type { CrmGoal } from "../records/goal";
import { CrmGoalModal, wholeTeam } from "./CrmGoalModal";
import { monthOptions } from "./goalMonths";

/**
 * Serves both as the column's text and as the text searched, so typing part of "Toute l’équipe"
 * finds the goals that have no assignee.
 */
const ownerOf = ({ assigneeName }: CrmGoal) => assigneeName ?? wholeTeam;

const columns: FtTableColumn<CrmGoal>[] = [
  { key: "owner", header: "Attribué à", render: ownerOf },
  {
    key: "target",
    header: "Objectif",
    isNumber: true,
    render: ({ targetAmount, currency }) => formatAccountingAmount(targetAmount, currency),
  },
  {
    key: "won",
    header: "Chiffre d’affaires gagné",
    isNumber: true,
    render: ({ wonAmount, currency }) => formatAccountingAmount(wonAmount, currency),
  },
  {
    key: "progress",
    header: "Progression",
    isNumber: true,
    // 4500 won of a target of 6000 gives 450000 / 6000, shown as "75 %". Nothing caps the result:
    // 7500 of 6000 shows "125 %". The ratio holds because both amounts of a goal are in the same
    // currency.
    render: ({ wonAmount, targetAmount }) => `${Math.round((wonAmount * 100) / targetAmount)} %`,
  },
];

const CrmGoalsPage = () => {
  const may = useMay();
  const mayConfigure = may("crm.settings.manage");
  const today = useToday();
  // Cuts a day such as "2026-01-15" to "2026-01". Kept as state so that it stays the month of the
  // first render: a page left open past the end of a month doesn't shift its options.
  const [currentMonth] = useState(today.slice(0, 7));
  // Removing the month's filter chip doesn't leave this empty; it falls back to the current month.
  const [period, setPeriod] = useState(currentMonth);
  const [search, setSearch] = useState("");
  // The month is part of the key, so each month has its own cached result. The modal invalidates
  // ["crm", "goals"], the part that all these keys share, since a goal may be saved in a month
  // other than the one on display.
  const goals = useEspaceQuery(["crm", "goals", period], () => crmApi.goals(period));
  const members = useCrmMembers();

  // Null means closed, { goal: null } a new goal and { goal } an edit. The wrapping object is
  // needed because a bare null couldn't tell the first two apart. The goal is kept as it was when
  // the button was pressed, even if the list is fetched again behind the modal.
  const [dialog, setDialog] = useState<{ goal: CrmGoal | null } | null>(null);
  // Moving to the saved month keeps the new goal in sight when it was created for another one.
  const showSaved = (savedPeriod: string) => {
    setDialog(null);
    setPeriod(savedPeriod);
  };

  // The current month with twelve on each side, plus the selected one if it lies outside. With
  // 2026-01 as current month, a goal saved for 2030-01 adds a 26th option.
  const months = monthOptions(currentMonth, period);
  // Exactly one option matches, as the list includes the selected month by construction. It stays
  // an array because the initial filters are mapped from it; the heading reads its first entry.
  const selected = months.filter(({ id }) => id === period);
  // Built inside the component because its button sets the dialog state, and added to the fixed
  // columns only for those who may configure goals.
  const editColumn: FtTableColumn<CrmGoal> = {
    key: "actions",
    header: "Actions",
    // The modal is rendered only once the members are loaded. Without this lock, a click made too
    // early would show nothing, and the modal would pop up later when they arrive.
    render: (goal) => (
      <Button look="quiet" disabled={!members.data} onClick={() => setDialog({ goal })}>
        Modifier
      </Button>
    ),
  };
  const createButton = mayConfigure && (
    <Button
      look="main"
      icon={Plus}
      title="Créer un objectif"
      disabled={!members.data}
      onClick={() => setDialog({ goal: null })}
    >
      <ShortLabel>Créer un objectif</ShortLabel>
    </Button>
  );
  return (
    <PageHeader
      titre="Objectifs commerciaux"
      infos="Suivez le chiffre d’affaires gagné et la progression vers les objectifs mensuels."
      action={createButton}
    >
      <div className="flex flex-col gap-3 sm:gap-4">
        <SmartInput
          placeholder="Filtrer par responsable"
          value={search}
          onSearchChange={setSearch}
          filterGroups={[{ id: "period", label: "Mois", type: "select", multiple: false, options: months }]}
          initialFilters={selected.map((option) => ({ groupId: "period", groupLabel: "Mois", option }))}
          onFiltersChange={([chip]) => setPeriod(chip?.option.id ?? currentMonth)}
        />
        {/* A phone has no room for the month’s chip. */}
        <h2 className="font-semibold capitalize min-[761px]:sr-only">{selected[0]?.label}</h2>
        <ErrorPage
          mode="banner"
          title="Impossible de charger les responsables"
          error={members.error}
          onRetry={() => members.refetch()}
        />
        <QueryView
          query={goals}
          loading="Chargement des objectifs…"
          errorTitle="Impossible de charger les objectifs"
          empty={
            <EmptyState
              icon={Target}
              isAllowed={mayConfigure}
              titre="Aucun objectif défini pour ce mois"
              text={
                mayConfigure
                  ? "Créez un objectif de chiffre d’affaires pour toute l’équipe ou pour un responsable commercial."
                  : "Les objectifs de chiffre d’affaires apparaîtront ici une fois définis."
              }
            />
          }
        >
          {(all) => {
            // Filters the goals already loaded for the month, so typing a name sends no request.
            const rows = searchRows(all, search, (goal) => [ownerOf(goal)]);
            // Tells a search without a match apart from a month without goals, which has its own
            // message in the "empty" prop.
            if (rows.length === 0) return <EmptyState isSearch />;
            return (
              <FtTable
                rows={rows}
                columns={mayConfigure ? [...columns, editColumn] : columns}
                getRowKey={({ id }) => id}
              />
            );
          }}
        </QueryView>
      </div>
      {dialog && members.data && (
        <CrmGoalModal
          goal={dialog.goal}
          period={period}
          members={members.data}
          onFailure={() => goals.refetch()}
          onClose={() => setDialog(null)}
          onSaved={showSaved}
        />
      )}
    </PageHeader>
  );
};

export default CrmGoalsPage;
