import { toOptions } from "@/ui/inputs/options/toOptions";
import type { SmartInputFilter, SmartInputFilterGroup } from "@/ui/inputs/search/smartFilters";
import type { AssetSort } from "../records/asset";
import { assetStatusWords } from "../records/words";
import type { FilterLists } from "./useFilterLists";

/** Each is the id of its group, a parameter of the address and a key of the list’s query. */
export type RegisterFilter = "status" | "typeId" | "categoryId";

const toOption = (value: string | number, label: string) => ({ id: String(value), value: String(value), label });

const sortLabels: Record<AssetSort, string> = {
  updatedAt: "Mise à jour",
  code: "Code",
  name: "Nom",
  status: "Statut",
  type: "Type",
  purchaseDate: "Date d’achat",
  currentValue: "Valeur",
};

export const assetSortGroup: SmartInputFilterGroup = {
  id: "sort",
  label: "Trier par",
  options: Object.entries(sortLabels).map(([sort, label]) => toOption(sort, label)),
};

export const registerFilterGroups = (lists: FilterLists | null): SmartInputFilterGroup[] => [
  {
    id: "status",
    label: "Statut",
    multiple: false,
    options: toOptions(assetStatusWords).map(({ value, label }) => toOption(value, label)),
  },
  {
    id: "typeId",
    label: "Type",
    type: "select",
    multiple: false,
    options: lists?.types.map(({ id, name }) => toOption(id, name)) ?? [],
  },
  {
    id: "categoryId",
    label: "Catégorie",
    type: "select",
    multiple: false,
    options:
      lists?.categories.map(({ id, name, typeName }) => toOption(id, typeName ? `${name} · ${typeName}` : name)) ?? [],
  },
];

/** A chip for each parameter of the address whose value is an option of its group. */
export const chipsOfAddress = (groups: readonly SmartInputFilterGroup[], params: Pick<URLSearchParams, "get">) =>
  groups.flatMap(({ id, label, options }): SmartInputFilter[] => {
    const option = options.find((other) => other.id === params.get(id));
    return option ? [{ groupId: id, groupLabel: label, option }] : [];
  });

export const filtersOfChips = (chips: readonly SmartInputFilter[]): Record<RegisterFilter, string> => {
  const chosen = (name: RegisterFilter) => chips.find(({ groupId }) => groupId === name)?.option.id ?? "";
  return { status: chosen("status"), typeId: chosen("typeId"), categoryId: chosen("categoryId") };
};
