import { useState } from "react";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { searchRows } from "@/core/values/searchRows";
import type { SmartInputFilter } from "@/ui/inputs/search/smartFilters";

type FilterOption = { value: string; label: string };

/** A filter with a single choice. Its id is also its parameter in the address. */
export type ConfigurationFilter<Row> = {
  id: string;
  label: string;
  options: readonly FilterOption[];
  /** Chosen at first, unless the address names another option. */
  initial?: string;
  keeps: (row: Row, value: string) => boolean;
};

export const stateFilter: ConfigurationFilter<{ active?: boolean }> = {
  id: "active",
  label: "État",
  options: [
    { value: "all", label: "Tous" },
    { value: "active", label: "Actifs" },
    { value: "inactive", label: "Inactifs" },
  ],
  initial: "active",
  keeps: ({ active }, value) => value === "all" || (active !== false) === (value === "active"),
};

/** The search, the filters and the dialog of the types or the categories, as the address asks for them at first. */
export const useConfigurationList = <Row extends object>(
  filters: readonly ConfigurationFilter<Row>[],
  textsOf: (row: Row) => readonly string[],
) => {
  const params = useWorkspaceSearchParams();
  const [search, setSearch] = useState("");
  const [chosenChips, setChosenChips] = useState<SmartInputFilter[] | null>(null);
  const [dialog, setDialog] = useState<{ row?: Row } | null>(null);

  // `action=create` stays in the address: it opens the dialog once for each arrival.
  const createRequest = params.get("action") === "create" ? params.toString() : null;
  const [handledRequest, setHandledRequest] = useState<string | null>(null);
  if (createRequest !== handledRequest) {
    setHandledRequest(createRequest);
    if (createRequest) setDialog({});
  }

  const initialChips = filters.flatMap(({ id, label, options, initial }) => {
    const optionOf = (wanted?: string | null) => options.find(({ value }) => value === wanted);
    const option = optionOf(params.get(id)) ?? optionOf(initial);
    return option ? [{ groupId: id, groupLabel: label, option: withId(option) }] : [];
  });
  const filterValue = (id: string) =>
    String((chosenChips ?? initialChips).find(({ groupId }) => groupId === id)?.option.value ?? "");
  const passesFilters = (row: Row) => filters.every(({ id, keeps }) => !filterValue(id) || keeps(row, filterValue(id)));

  return {
    /** The props of the list’s `SmartInput`. */
    searchBox: {
      value: search,
      onSearchChange: setSearch,
      filterGroups: filters.map(({ id, label, options }) => ({
        id,
        label,
        type: "select",
        multiple: false,
        options: options.map(withId),
      })),
      initialFilters: initialChips,
      onFiltersChange: setChosenChips,
    },
    /** The empty text for a filter that isn’t set. */
    filterValue,
    narrow: (rows: readonly Row[]) => searchRows(rows.filter(passesFilters), search, textsOf),
    dialog,
    openDialog: (row?: Row) => setDialog({ row }),
    closeDialog: () => setDialog(null),
  };
};

const withId = (option: FilterOption) => ({ ...option, id: option.value });
