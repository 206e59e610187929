/*
 * Checks what is entered about an asset type and supplies the values that a new one starts from.
 * The input type is inferred from the schema's output, the stored record extends that type and the
 * defaults are declared with it, so a changed field in the schema reaches the others through the
 * compiler.
 */
import * as v from "valibot";
import { optionField, requiredText, wholeNumber } from "@/core/records/inputs";
import { amountOrZeroField, colorField, monthsField, orderField, percentField, textField } from "./fields";
import { assetDepreciationMethodWords, assetLinkedTypeWords, assetNatureWords } from "./words";

/**
 * The switches have no fallback, so the input must carry true or false for each of them. A missing
 * `code`, `description` or `icon` becomes "" and an empty residual amount becomes 0, whereas the
 * two rates must be numbers from 0 to 100.
 */
export const assetTypeSchema = v.object({
  name: requiredText(120),
  code: textField(40),
  description: textField(1000),
  codePrefix: requiredText(40),
  nextNumberPadding: wholeNumber(1, 12),
  defaultDepreciationMethod: optionField(assetDepreciationMethodWords),
  defaultUsefulLifeMonths: monthsField,
  defaultResidualValueAmount: amountOrZeroField,
  defaultResidualValueRate: percentField,
  defaultDecliningRate: percentField,
  icon: textField(60),
  color: colorField,
  linkedType: optionField(assetLinkedTypeWords),
  nature: optionField(assetNatureWords),
  maintenanceRequired: v.boolean(),
  qrRequired: v.boolean(),
  documentRequired: v.boolean(),
  stockTracking: v.boolean(),
  depreciationActive: v.boolean(),
  assignable: v.boolean(),
  warrantyActive: v.boolean(),
  documentsActive: v.boolean(),
  customFieldsActive: v.boolean(),
  order: orderField,
  active: v.boolean(),
});
export type AssetTypeInput = v.InferOutput<typeof assetTypeSchema>;

export type AssetType = AssetTypeInput & {
  id: number;
  /** A system type. */
  isDefault: boolean;
  categoryCount: number;
  assetCount: number;
};

/**
 * With the prefix "AST" and a padding of 5, number 1 on a day of 2026 gives the reference
 * "AST-2026-00001".
 */
export const assetTypeDefaults: AssetTypeInput = {
  name: "",
  code: "",
  description: "",
  codePrefix: "AST",
  nextNumberPadding: 5,
  defaultDepreciationMethod: "linear",
  defaultUsefulLifeMonths: 60,
  defaultResidualValueAmount: 0,
  defaultResidualValueRate: 5,
  defaultDecliningRate: 25,
  icon: "",
  color: "#2563eb",
  linkedType: "physical",
  nature: "physique",
  maintenanceRequired: false,
  qrRequired: false,
  documentRequired: false,
  stockTracking: false,
  depreciationActive: true,
  assignable: true,
  warrantyActive: false,
  documentsActive: true,
  customFieldsActive: true,
  order: 100,
  active: true,
};
