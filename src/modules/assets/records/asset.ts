import * as v from "valibot";
import { optionField, requiredId, requiredText, trimmedText } from "@/core/records/inputs";
import {
  amountField,
  dateField,
  idOrNoneField,
  monthsField,
  optionalDateField,
  percentField,
  textField,
} from "./fields";
import {
  type AssetCondition,
  type AssetDepreciationMethod,
  type AssetStatus,
  assetConditionWords,
  assetDepreciationMethodWords,
  assetStatusWords,
} from "./words";

/** What people enter about an asset. Dates are YYYY-MM-DD. */
export type AssetFields = {
  code: string;
  name: string;
  description: string | null;
  typeId: number;
  categoryId: number | null;
  brand: string | null;
  model: string | null;
  serialNumber: string | null;
  barcodeValue: string | null;
  warrantyStartDate: string | null;
  warrantyEndDate: string | null;
  warrantyTerms: string | null;
  purchaseDate: string;
  purchasePrice: number;
  depreciationMethod: AssetDepreciationMethod;
  usefulLifeMonths: number;
  /** Percent a year. */
  decliningRate: number;
  residualValueAmount: number;
  residualValueRate: number;
  conditionStatus: AssetCondition;
  status: AssetStatus;
  locationId: number | null;
  /** The account id of the member in charge. */
  ownerId: number | null;
  valueOverrideAmount: number | null;
  valueOverrideReason: string | null;
  /** A stock of identical items, counted by quantity. */
  stockTracking: boolean;
  stockQuantity: number | null;
};

export type Asset = AssetFields & {
  id: number;
  /** Names the asset in every address. */
  uid: string;
  typeName: string;
  categoryName: string | null;
  locationName: string | null;
  ownerName: string | null;
  ownerEmail: string | null;
  currency: string;
  currentValue: number | null;
  calculatedValue: number;
  /** "manual_override", or any other text for a calculated value. */
  currentValueSource: string;
  tco: number;
  accumulatedDepreciation: number;
  healthScore: number;
  lastFinancialCalculationAt: string | null;
  updatedAt: string;
};

/** What a row of the lists across all assets says of its asset. */
export type OfAsset<Row> = Row & { assetUid: string; assetCode: string; assetName: string };

const exitStatuses: readonly AssetStatus[] = ["sold", "lost", "stolen", "disposed", "retired"];

/** The business no longer has it: it stops depreciating, and is worth nothing. */
export const hasLeftFleet = (status: AssetStatus) => exitStatuses.includes(status);

export const assetSorts = ["updatedAt", "code", "name", "status", "type", "purchaseDate", "currentValue"] as const;
export type AssetSort = (typeof assetSorts)[number];

export type AssetListQuery = {
  search?: string;
  status?: readonly string[];
  typeId?: readonly string[];
  categoryId?: readonly string[];
  /** From 1. */
  page?: number;
  limit?: number;
  sort?: string;
};

export type AssetListResult = { items: Asset[]; total: number };

export const assetCreateSchema = v.object({
  name: requiredText(180),
  typeId: requiredId("Sélectionnez un type."),
  categoryId: v.optional(idOrNoneField),
  brand: textField(120),
  model: textField(120),
  serialNumber: textField(180),
  barcodeValue: textField(500),
  warrantyStartDate: optionalDateField,
  warrantyEndDate: optionalDateField,
  warrantyTerms: textField(2000),
  purchaseDate: dateField,
  purchasePrice: amountField,
  conditionStatus: optionField(assetConditionWords),
  status: optionField(assetStatusWords),
  locationId: v.optional(idOrNoneField),
  description: textField(4000),
});
export type AssetCreateInput = v.InferOutput<typeof assetCreateSchema>;

/** The settings form, whole. A category, an owner, a place or a useful life that is left out stays as it is. */
export const assetUpdateSchema = v.object({
  ...assetCreateSchema.entries,
  code: requiredText(80),
  depreciationMethod: optionField(assetDepreciationMethodWords),
  usefulLifeMonths: v.optional(monthsField),
  decliningRate: percentField,
  residualValueAmount: amountField,
  residualValueRate: percentField,
  ownerId: v.optional(idOrNoneField),
});
export type AssetUpdateInput = v.InferOutput<typeof assetUpdateSchema>;

export const overrideReasonRequired = "La raison est obligatoire pour un override de valeur.";

export const valueOverrideSchema = v.object({
  amount: amountField,
  reason: v.pipe(trimmedText(1000), v.nonEmpty(overrideReasonRequired)),
});
export type ValueOverrideInput = v.InferOutput<typeof valueOverrideSchema>;
