import * as v from "valibot";
import { InputError } from "@/core/records/apiErrors";
import { recordId } from "@/core/records/inputs";
import { assetsApi } from "../../assetsApi";
import { type Asset, assetUpdateSchema, overrideReasonRequired } from "../../records/asset";
import { amountOrZeroField, monthsField, optionalAmountField, percentField } from "../../records/fields";

export const assetSettingsSchema = v.pipe(
  v.object({
    ...assetUpdateSchema.entries,
    usefulLifeMonths: v.nullable(monthsField),
    decliningRate: v.nullable(percentField, 0),
    residualValueRate: v.nullable(percentField, 0),
    residualValueAmount: amountOrZeroField,
    purchasePrice: amountOrZeroField,
    ownerId: v.nullable(recordId()),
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

/** Saves the override, if it differs from the stored one, then the rest. */
export const saveAssetSettings = async (
  stored: Asset,
  { valueOverrideAmount: amount, valueOverrideReason: reason, ...fields }: AssetSettings,
) => {
  const storedAmount = stored.valueOverrideAmount === null ? null : Number(stored.valueOverrideAmount);
  // No request removes a manual value.
  if (amount === null && storedAmount !== null)
    throw new InputError({ valueOverrideAmount: ["Une valeur manuelle se remplace, mais ne se retire pas."] });
  if (fields.usefulLifeMonths === null && stored.usefulLifeMonths)
    throw new InputError({ usefulLifeMonths: ["Indiquez la durée de vie."] });
  if (amount !== null && (amount !== storedAmount || reason !== stored.valueOverrideReason))
    await assetsApi.setValueOverride(stored.uid, { amount, reason });
  const staysWithoutCategory = fields.categoryId === null && !stored.categoryId;
  await assetsApi.update(stored.uid, {
    ...fields,
    categoryId: staysWithoutCategory ? undefined : fields.categoryId || 0,
    ownerId: fields.ownerId ?? (stored.ownerId === undefined ? undefined : 0),
    usefulLifeMonths: fields.usefulLifeMonths ?? undefined,
  });
};
