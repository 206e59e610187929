import type { UseQueryResult } from "@tanstack/react-query";
import { CalendarClock, Handshake, Plus } from "lucide-react";
import type { ReactNode } from "react";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { Pager } from "@/ui/data/Pager";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatNumber } from "@/ui/format";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { SmartInput } from "@/ui/inputs/SmartInput";
import type { SmartInputFilter, SmartInputFilterGroup } from "@/ui/inputs/search/smartFilters";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { crmMemberDisplayName } from "../crmLabels";
import { useCrmMembers } from "../crmQueries";
import { crmActivityStatusLabels } from "../records/activity";
import type { CrmMember } from "../records/member";
import { crmStageLabels } from "../records/opportunity";
import { crmRecordPageSize } from "../records/recordQuery";
import type { BoardFilters } from "./useBoardFilters";

type Choice = { value: string; label: string };

const groupOf = (id: string, label: string, choices: readonly Choice[]): SmartInputFilterGroup => ({
  id,
  label,
  type: "select",
  multiple: false,
  options: choices.map((choice) => ({ id: choice.value, ...choice })),
});

const modes = {
  opportunities: {
    titre: "Pipeline commercial",
    infos: "Faites avancer chaque affaire et préparez la prochaine action.",
    create: "Nouvelle opportunité",
    placeholder: "Rechercher une affaire ou un contact",
    empty: { icon: Handshake, titre: "Aucune opportunité" },
    stateGroup: groupOf("stage", "Étape", toOptions(crmStageLabels)),
    priorityGroup: groupOf("priority", "Priorité", [{ value: "unattended", label: "Sans prochaine action" }]),
  },
  activities: {
    titre: "Activités et relances",
    infos: "Retrouvez les échanges et les actions à mener par votre équipe.",
    create: "Nouvelle activité",
    placeholder: "Rechercher une activité ou un contact",
    empty: { icon: CalendarClock, titre: "Aucune activité" },
    stateGroup: groupOf("status", "État", toOptions(crmActivityStatusLabels)),
    priorityGroup: groupOf("priority", "Priorité", [{ value: "overdue", label: "En retard" }]),
  },
};

type CrmCommercialBoardProps<Item> = {
  mode: keyof typeof modes;
  /** Inside a contact’s page, which has the page header. */
  isEmbedded: boolean;
  filters: BoardFilters;
  list: UseQueryResult<{ items: Item[]; total: number }>;
  /** The list’s request waits for something else. */
  isWaiting?: boolean;
  /** Stands before the search field. */
  toolbar?: ReactNode;
  /** Stands in the search field’s panel. */
  filterFields?: ReactNode;
  /** Absent without the right to create. */
  onCreate?: () => void;
  children: (items: Item[]) => ReactNode;
};

/** What the deals and the activities share: header, search, the list’s states and its pages. */
export const CrmCommercialBoard = <Item,>(props: CrmCommercialBoardProps<Item>) => {
  const { mode, isEmbedded, filters, list, isWaiting = false, toolbar, filterFields, onCreate, children } = props;
  const { titre, create, empty } = modes[mode];
  const infos =
    onCreate || mode === "activities" ? modes[mode].infos : "Retrouvez chaque affaire et sa prochaine action.";
  const members = useCrmMembers();
  const currency = useAccountingCurrency();
  const amounts = mode === "opportunities" ? `montants en ${currency} · ` : "";
  const Header = isEmbedded ? EmbeddedHeader : PageHeader;

  const createButton = onCreate && (
    <Button look={isEmbedded ? "plain" : "main"} icon={Plus} title={create} disabled={!members.data} onClick={onCreate}>
      <ShortLabel>{create}</ShortLabel>
    </Button>
  );

  return (
    <Header titre={titre} infos={infos} action={createButton}>
      <div className="flex flex-col gap-3">
        <div className="flex flex-wrap items-end gap-2">
          {toolbar}
          <div className="min-w-0 grow-3 basis-80">
            <BoardSearch {...{ mode, filters, filterFields }} members={members.data} />
          </div>
        </div>
        {members.error && (
          <ErrorPage
            mode="banner"
            title="Chargement des responsables impossible"
            error={members.error}
            onRetry={() => members.refetch()}
          />
        )}
        <QueryView
          query={{ data: list.data, error: list.error, refetch: list.refetch, isLoading: isWaiting || list.isLoading }}
          loading="Chargement du suivi commercial"
          errorTitle="Chargement impossible"
        >
          {({ items, total }) => (
            <>
              {items.length === 0 && (
                <EmptyState
                  {...empty}
                  isSearch={filters.isSearch}
                  text={onCreate ? "Créez un premier suivi ou ajustez les filtres de recherche." : ""}
                />
              )}
              {children(items)}
              <Pager
                label={`${titre} : pages`}
                summary={`${formatNumber(total)} résultat(s) · ${amounts}page ${filters.page}`}
                page={filters.page}
                pageSize={crmRecordPageSize}
                rowCount={items.length}
                total={total}
                disabled={list.isFetching}
                onPageChange={filters.setPage}
              />
            </>
          )}
        </QueryView>
      </div>
    </Header>
  );
};

type EmbeddedHeaderProps = { titre: string; infos: string; action: ReactNode; children: ReactNode };

const EmbeddedHeader = ({ titre, infos, action, children }: EmbeddedHeaderProps) => (
  <section aria-label={titre} className="flex flex-col gap-3 border-line border-t pt-3">
    <header className="flex items-center justify-between gap-3">
      <div className="min-w-0 flex-1">
        <h3 className="font-semibold">{titre}</h3>
        <p className="text-muted text-sm">{infos}</p>
      </div>
      {action}
    </header>
    {children}
  </section>
);

type BoardSearchProps = Pick<CrmCommercialBoardProps<unknown>, "mode" | "filters" | "filterFields"> & {
  members: CrmMember[] | undefined;
};

const BoardSearch = ({ mode, filters, filterFields, members }: BoardSearchProps) => {
  const { placeholder, stateGroup, priorityGroup } = modes[mode];
  const { filter, priority, priorityFlag } = filters;
  const names = members?.map((one) => ({ value: String(one.utilisateurId), label: crmMemberDisplayName(one) }));
  const groups = [stateGroup, ...(names ? [groupOf("assignee", "Responsable", names)] : []), priorityGroup];
  const chosen: Record<string, string> = {
    stage: filter("stage"),
    status: filter("status"),
    assignee: filter("assignee"),
    priority: priorityFlag === "true" ? priority : "",
  };
  const chips = groups.flatMap(({ id, label, options }) =>
    options.filter((option) => option.id === chosen[id]).map((option) => ({ groupId: id, groupLabel: label, option })),
  );

  const applyChips = (next: SmartInputFilter[]) => {
    const idOf = (groupId: string) => next.find((chip) => chip.groupId === groupId)?.option.id ?? "";
    filters.setFilters({
      stage: idOf("stage"),
      status: idOf("status"),
      // Until the members have come, theirs has no chip.
      assignee: names ? idOf("assignee") : filter("assignee"),
      [priority]: idOf("priority") && "true",
    });
  };

  return (
    <SmartInput
      placeholder={placeholder}
      maxLength={180}
      value={filters.search}
      onSearchChange={filters.setSearch}
      filterGroups={groups}
      filterFields={filterFields}
      initialFilters={chips}
      onFiltersChange={applyChips}
    />
  );
};
