/*
 * Covers the repairs and upgrades of an asset: their records, their input checks and their empty
 * forms. A repair form holds at most one replaced part in flat fields; `toRepairBody` copies that
 * part into a list, and `assetRepairSchema` describes the resulting body. Upgrades travel as
 * entered.
 */
import * as v from "valibot";
import { optionField, requiredText } from "@/core/records/inputs";
import { amountOrZeroField, optionalAmountField, optionalDateField, textField } from "./fields";
import { type AssetRepairType, type AssetUpgradeType, assetRepairTypeWords, assetUpgradeTypeWords } from "./words";

export type AssetRepairPart = {
  id: number;
  partName: string;
  oldSerial: string | null;
  newSerial: string | null;
  price: number | null;
};

export type AssetRepair = {
  id: number;
  repairType: AssetRepairType;
  issue: string | null;
  solution: string | null;
  /** Without the parts in an asset’s bundle; with them in the list across all assets. */
  repairCost: number | null;
  repairedBy: string | null;
  repairDate: string;
  parts: AssetRepairPart[];
};

/**
 * Kept apart from the part check so that both repair schemas can build on it: spreading `entries`
 * takes the fields without the check.
 */
const repairFields = v.object({
  repairType: optionField(assetRepairTypeWords),
  issue: textField(2000),
  solution: textField(2000),
  repairCost: optionalAmountField,
  repairedBy: textField(180),
  repairDate: optionalDateField,
  partName: textField(180),
  oldSerial: textField(180),
  newSerial: textField(180),
  partPrice: optionalAmountField,
});

/**
 * A `partPrice` of 0 or null counts as nothing said, so the untouched form passes; a price of "5"
 * without a name does not. `partialCheck` needs just the four listed fields to be valid, so the
 * message can appear beside errors elsewhere, and `forward` attaches it to `partName`.
 */
export const assetRepairFormSchema = v.pipe(
  repairFields,
  v.forward(
    v.partialCheck(
      [["partName"], ["oldSerial"], ["newSerial"], ["partPrice"]],
      ({ partName, oldSerial, newSerial, partPrice }) => partName !== "" || !(oldSerial || newSerial || partPrice),
      "Indiquez la pièce remplacée.",
    ),
    ["partName"],
  ),
);
/**
 * The input side of the schema, because a form holds raw values, such as a price still typed as
 * "5".
 */
export type AssetRepairForm = v.InferInput<typeof assetRepairFormSchema>;

export const newRepair: AssetRepairForm = {
  repairType: "minor",
  issue: "",
  solution: "",
  repairCost: 0,
  repairedBy: "",
  repairDate: "",
  partName: "",
  oldSerial: "",
  newSerial: "",
  partPrice: 0,
};

const partSchema = v.object({
  partName: requiredText(180),
  oldSerial: textField(180),
  newSerial: textField(180),
  price: optionalAmountField,
});

/** The form’s part travels twice, flat and in `parts`. */
export const assetRepairSchema = v.object({
  ...repairFields.entries,
  parts: v.pipe(v.array(partSchema), v.maxLength(1)),
});
export type AssetRepairBody = v.InferInput<typeof assetRepairSchema>;
export type AssetRepairInput = v.InferOutput<typeof assetRepairSchema>;

export const toRepairBody = (form: AssetRepairForm): AssetRepairBody => {
  const { partName, oldSerial, newSerial, partPrice } = form;
  // A blank name gives an empty list. The name "Joint" with the price "5" gives one part whose
  // `price` is "5", and the flat fields stay in the body beside it.
  return { ...form, parts: partName?.trim() ? [{ partName, oldSerial, newSerial, price: partPrice }] : [] };
};

export type AssetUpgrade = {
  id: number;
  title: string;
  description: string | null;
  upgradeType: AssetUpgradeType;
  upgradeCost: number;
  capitalizedAmount: number;
  upgradedBy: string | null;
  upgradeDate: string;
};

/** An upgrade that names no amount is capitalised for its whole cost. */
export const capitalizedAmountOf = (upgrade: Pick<AssetUpgrade, "capitalizedAmount" | "upgradeCost">) =>
  upgrade.capitalizedAmount || upgrade.upgradeCost;

/**
 * An empty capitalised amount becomes 0, which `capitalizedAmountOf` reads as not named: a cost of
 * 300 with 0 counts as 300, with 120 as 120.
 */
export const assetUpgradeSchema = v.object({
  title: requiredText(180),
  description: textField(4000),
  upgradeType: optionField(assetUpgradeTypeWords),
  upgradeCost: amountOrZeroField,
  capitalizedAmount: amountOrZeroField,
  upgradedBy: textField(180),
  upgradeDate: optionalDateField,
});
export type AssetUpgradeForm = v.InferInput<typeof assetUpgradeSchema>;
export type AssetUpgradeInput = v.InferOutput<typeof assetUpgradeSchema>;

export const newUpgrade: AssetUpgradeForm = {
  title: "",
  description: "",
  upgradeType: "capitalization",
  upgradeCost: 0,
  capitalizedAmount: 0,
  upgradedBy: "",
  upgradeDate: "",
};
