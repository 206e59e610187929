/*
 * Turns stored values into the words that people read. One helper binds a word list and yields a
 * label function; statuses take an extra step, since they may also arrive under a French alias
 * that must first be resolved.
 */
import { type Words, wordOf } from "@/core/values/words";
import {
  type AssetStatus,
  assetConditionWords,
  assetDepreciationMethodWords,
  assetNatureWords,
  assetRepairTypeWords,
  assetStatusWords,
  assetUpgradeTypeWords,
} from "./words";

type Value = string | null | undefined;

/** The value’s word, or "-" for none: a server may leave these fields out. */
const labelIn = (words: Words) => (value: Value) => (value ? wordOf(words, value) : "-");

export const assetConditionLabel = labelIn(assetConditionWords);
export const assetDepreciationMethodLabel = labelIn(assetDepreciationMethodWords);
export const assetRepairTypeLabel = labelIn(assetRepairTypeWords);
export const assetUpgradeTypeLabel = labelIn(assetUpgradeTypeWords);
export const assetNatureLabel = labelIn(assetNatureWords);

/**
 * Keyed by `Value` so that null and undefined can be looked up without a check; they find nothing.
 */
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

/**
 * `Object.hasOwn` keeps inherited names such as "toString" from passing as a status. Null and
 * undefined become "", which is no key.
 */
const isAssetStatus = (status: Value): status is AssetStatus => Object.hasOwn(assetStatusWords, status ?? "");

/** A status given by its value or by its French alias; null for any other. */
export const findAssetStatus = (status: Value) => {
  const known = statusAliases.get(status) ?? status;
  return isAssetStatus(known) ? known : null;
};

/**
 * An unknown status falls back to its own text: "en_panne" gives "En panne", "autre" stays "autre"
 * and "" gives "-".
 */
export const assetStatusLabel = (status: Value) => labelIn(assetStatusWords)(findAssetStatus(status) ?? status);
