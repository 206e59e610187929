import * as v from "valibot";
import { recordId } from "@/core/records/inputs";
import { assetsApi } from "../../assetsApi";
import { type Asset, assetUpdateSchema, overrideReasonRequired } from "../../records/asset";
import { amountOrZeroField, idOrNoneField, monthsField, optionalAmountField, percentField } from "../../records/fields";

export const assetSettingsSchema = v.pipe(
  v.object({
    ...assetUpdateSchema.entries,
    /** The empty text when "Aucune catégorie" is chosen; null when nothing is. */
    categoryId: v.union([v.literal(""), idOrNoneField]),
    usefulLifeMonths: v.nullable(monthsField),
    decliningRate: v.nullable(percentField, 0),
    residualValueRate: v.nullable(percentField, 0),
    residualValueAmount: amountOrZeroField,
    purchasePrice: amountOrZeroField,
    ownerId: v.nullable(recordId("Saisissez un nombre entier supérieur à 0.")),
    valueOverrideAmount: optionalAmountField,
    valueOverrideReason: v.string(),
  }),
  v.forward(
    v.partialCheck(
      [["valueOverrideAmount"], ["valueOverrideReason"]],
      ({ valueOverrideAmount, valueOverrideReason }) =>
        valueOverrideAmount === null || valueOverrideReason.trim() !== "",
      overrideReasonRequired,
    ),
    ["valueOverrideReason"],
  ),
);
export type AssetSettingsForm = v.InferInput<typeof assetSettingsSchema>;
export type AssetSettings = v.InferOutput<typeof assetSettingsSchema>;

export const assetSettingsFormFromAsset = (asset: Asset): AssetSettingsForm => ({
  code: asset.code,
  name: asset.name,
  typeId: asset.typeId,
  categoryId: asset.categoryId,
  status: asset.status,
  conditionStatus: asset.conditionStatus,
  depreciationMethod: asset.depreciationMethod,
  usefulLifeMonths: asset.usefulLifeMonths ?? null,
  decliningRate: asset.decliningRate,
  residualValueAmount: asset.residualValueAmount,
  residualValueRate: asset.residualValueRate,
  brand: asset.brand ?? "",
  model: asset.model ?? "",
  serialNumber: asset.serialNumber ?? "",
  barcodeValue: asset.barcodeValue ?? "",
  ownerId: asset.ownerId ?? null,
  locationId: asset.locationId,
  purchaseDate: asset.purchaseDate ?? "",
  purchasePrice: asset.purchasePrice ?? "",
  warrantyStartDate: asset.warrantyStartDate ?? "",
  warrantyEndDate: asset.warrantyEndDate ?? "",
  warrantyTerms: asset.warrantyTerms ?? "",
  valueOverrideAmount: asset.valueOverrideAmount ?? "",
  valueOverrideReason: asset.valueOverrideReason ?? "",
  description: asset.description ?? "",
});

/** Saves the override, if it changed, then the rest. A retry after a refused update doesn’t post it a second time. */
export const createSettingsSaver = (asset: Asset) => {
  let stored = {
    amount: asset.valueOverrideAmount === null ? null : Number(asset.valueOverrideAmount),
    reason: asset.valueOverrideReason,
  };
  return async ({ valueOverrideAmount: amount, valueOverrideReason: reason, ...fields }: AssetSettings) => {
    if (amount !== null && (amount !== stored.amount || reason !== stored.reason)) {
      await assetsApi.setValueOverride(asset.uid, { amount, reason });
      stored = { amount, reason };
    }
    const staysWithoutCategory = fields.categoryId === null && !asset.categoryId;
    await assetsApi.update(asset.uid, {
      ...fields,
      categoryId: staysWithoutCategory ? undefined : fields.categoryId || 0,
      ownerId: fields.ownerId ?? (asset.ownerId === undefined ? undefined : 0),
      usefulLifeMonths: fields.usefulLifeMonths ?? undefined,
    });
  };
};
