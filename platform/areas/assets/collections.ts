import type { Own } from "@platform/core/own";
import { orRefuse } from "@platform/core/refusal";
import { collection } from "@platform/core/store";
import type { AssetFields } from "@/modules/assets/records/asset";
import type { AssetTypeInput } from "@/modules/assets/records/assetType";
import type { AssetFinancialHistoryEntry, AssetHealthRecord } from "@/modules/assets/records/bundle";
import type { AssetCategoryInput } from "@/modules/assets/records/category";
import type { AssetCustomFieldInput } from "@/modules/assets/records/customField";
import type { AssetEvent } from "@/modules/assets/records/event";
import type { AssetFile } from "@/modules/assets/records/file";
import type { AssetRepair, AssetUpgrade } from "@/modules/assets/records/repair";
import type { AssetTransfer } from "@/modules/assets/records/transfer";

type Stored<Fields> = Fields & { id: number; espaceId: number };
type OfOneAsset<Fields> = Stored<Fields> & { assetId: number };

export type StoredAssetType = Stored<AssetTypeInput & { isDefault: boolean }>;
export const assetTypes = collection<StoredAssetType>()("assetTypes", "id");

export type StoredAssetCategory = Stored<AssetCategoryInput & { isDefault: boolean }>;
export const assetCategories = collection<StoredAssetCategory>()("assetCategories", "id");

export const assetCustomFields = collection<Stored<AssetCustomFieldInput>>()("assetCustomFields", "id");

/** What only a spreadsheet brings. */
export type AssetExtras = {
  supplierPartnerId: number | null;
  macAddress: string | null;
  licenseKey: string | null;
  vehiclePlate: string | null;
  nextMaintenanceDate: string | null;
  maintenanceFrequencyDays: number | null;
  stockMinimum: number | null;
};

export type StoredAsset = Stored<AssetFields & AssetExtras> & {
  uid: string;
  /** The day on which its status said that it was sold, lost or scrapped. */
  exitDate: string | null;
  /** What the books hold of its depreciation, month by month. */
  bookedDepreciation: { periodEnd: string; amount: number; accountingEntryId: number }[];
  /** The month, as "2026-03", in which the books were last brought up to date; null once its figures have moved. */
  depreciationBookedIn: string | null;
  lastFinancialCalculationAt: string;
  updatedAt: string;
};
export const assets = collection<StoredAsset>()("assets", "id");

export const requireAsset = (own: Own, uid: string | undefined) =>
  orRefuse(own(assets).find({ uid }), "Cet asset n’existe pas.");

/** An automatic event mirrors a purchase, a repair, an upgrade or a transfer, whose own record counts its cost. */
export type StoredAssetEvent = OfOneAsset<AssetEvent & { isAutomatic: boolean }>;
export const assetEvents = collection<StoredAssetEvent>()("assetEvents", "id");

export const assetRepairs = collection<OfOneAsset<AssetRepair>>()("assetRepairs", "id");
export const assetUpgrades = collection<OfOneAsset<AssetUpgrade>>()("assetUpgrades", "id");

/** Places and owners are kept by the names that they had on the day. */
export const assetTransfers = collection<OfOneAsset<AssetTransfer>>()("assetTransfers", "id");

/** `path` is in `store.files`. */
export const assetFiles = collection<OfOneAsset<AssetFile & { path: string }>>()("assetFiles", "id");

export const assetHealthRecords = collection<OfOneAsset<AssetHealthRecord>>()("assetHealthRecords", "id");
export const assetFinancialHistory = collection<OfOneAsset<AssetFinancialHistoryEntry>>()(
  "assetFinancialHistory",
  "id",
);
