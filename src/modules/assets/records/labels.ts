import {
  type AssetOption,
  type AssetStatus,
  assetConditionOptions,
  assetDepreciationMethodOptions,
  assetNatureOptions,
  assetRepairTypeOptions,
  assetStatusOptions,
  assetUpgradeTypeOptions,
} from "./options";

type Value = string | null | undefined;

/** The option’s label, else the value itself, else "-". */
const labelIn = (options: readonly AssetOption[]) => (value: Value) =>
  options.find((option) => option.value === value)?.label ?? (value || "-");

export const assetConditionLabel = labelIn(assetConditionOptions);
export const assetDepreciationMethodLabel = labelIn(assetDepreciationMethodOptions);
export const assetRepairTypeLabel = labelIn(assetRepairTypeOptions);
export const assetUpgradeTypeLabel = labelIn(assetUpgradeTypeOptions);
export const assetNatureLabel = labelIn(assetNatureOptions);

export const assetActiveLabel = (active?: boolean) => (active === false ? "Inactif" : "Actif");

const statusAliases = new Map<Value, AssetStatus>([
  ["disponible", "available"],
  ["affecte", "assigned"],
  ["en_service", "in_service"],
  ["en_panne", "broken"],
  ["en_maintenance", "maintenance"],
  ["en_reparation", "repair"],
  ["perdu", "lost"],
  ["vole", "stolen"],
  ["hors_service", "out_of_service"],
  ["vendu", "sold"],
  ["mis_au_rebut", "disposed"],
  ["archive", "archived"],
]);

/** The option of a status, given by its value or by its French alias. */
export const findAssetStatus = (status: Value) =>
  assetStatusOptions.find(({ value }) => value === (statusAliases.get(status) ?? status));

export const assetStatusLabel = (status: Value) => findAssetStatus(status)?.label ?? (status || "-");
