/*
 * Checks what is entered about an asset category, which belongs to a parent type, and supplies a
 * new category's starting values. The input type comes from the schema's output, and both the
 * stored record and the defaults build on it.
 */
import * as v from "valibot";
import { requiredId, requiredText, wholeNumber } from "@/core/records/inputs";
import { colorField, orderField, textField } from "./fields";

/** 0 means none, as null does. A count that the record lacks stays out. */
const countField = (most: number) =>
  v.pipe(
    v.nullish(wholeNumber(0, most)),
    v.transform((count) => (count === null ? 0 : count)),
  );

export const assetCategorySchema = v.object({
  typeId: requiredId("Choisissez le type parent."),
  name: requiredText(120),
  code: textField(40),
  description: textField(1000),
  icon: textField(60),
  color: colorField,
  defaultDepreciationMonths: countField(1200),
  defaultWarrantyMonths: countField(1200),
  maintenanceFrequencyDays: countField(36_500),
  maintenanceRequired: v.boolean(),
  qrRequired: v.boolean(),
  documentRequired: v.boolean(),
  customFieldsActive: v.boolean(),
  order: orderField,
  active: v.boolean(),
});
export type AssetCategoryInput = v.InferOutput<typeof assetCategorySchema>;

export type AssetCategory = AssetCategoryInput & {
  id: number;
  typeName: string;
  /** A system category. */
  isDefault: boolean;
  assetCount: number;
  customFieldCount: number;
};

/**
 * The three month and day counts are absent on purpose of the type, which lets them be undefined.
 * `withDefaults` given these values therefore keeps a null count, and `countField` then turns it
 * into 0.
 */
export const assetCategoryDefaults: AssetCategoryInput = {
  typeId: 0,
  name: "",
  code: "",
  description: "",
  icon: "",
  color: "#2563eb",
  maintenanceRequired: false,
  qrRequired: false,
  documentRequired: false,
  customFieldsActive: true,
  order: 100,
  active: true,
};
