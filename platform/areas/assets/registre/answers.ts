/*
 * Builds what the asset routes answer from the stored records. A stored asset holds ids, which are
 * resolved here to names, and its value and health are taken from a financial summary that the
 * caller or the figures reader supplies. The full bundle adds the depreciation schedule and the
 * histories linked to the asset, each put in a settled order. An order by date with ties broken by
 * id is shared with the list route.
 */
import { espaces, personName, utilisateurs } from "@platform/core/accounts";
import type { Own } from "@platform/core/own";
import type { Store } from "@platform/core/store";
import type { Asset } from "@/modules/assets/records/asset";
import type { AssetBundle, AssetFinancialSummary } from "@/modules/assets/records/bundle";
import { lieuRecords } from "../../workspace/lieux";
import {
  assetCategories,
  assetEvents,
  assetFiles,
  assetFinancialHistory,
  assetHealthRecords,
  assetRepairs,
  assets,
  assetTransfers,
  assetTypes,
  assetUpgrades,
  type StoredAsset,
} from "../collections";
import { figuresReader, withWholeCost } from "../figures/figures";

type Context = { own: Own; store: Store };

/**
 * The summary is passed in, so a caller with many assets can use one figures reader for all of
 * them.
 */
export const toAsset = ({ own, store }: Context, stored: StoredAsset, financial: AssetFinancialSummary): Asset => {
  // These fields are taken out so that the spread below doesn’t send them, the licence key
  // included. espaceId is still used, to find the currency.
  const { espaceId, exitDate, licenseKey, bookedDepreciation, depreciationBookedIn, ...asset } = stored;
  const { currentValue, calculatedValue, currentValueSource, tco, accumulatedDepreciation, healthScore } = financial;
  const owner = store(utilisateurs).get(asset.ownerId);
  // The type and the workspace must exist, or require fails. A category, a place or an owner may
  // be missing, and its name is then null.
  return {
    ...asset,
    typeName: own(assetTypes).require(asset.typeId).name,
    categoryName: own(assetCategories).get(asset.categoryId)?.name ?? null,
    locationName: own(lieuRecords).get(asset.locationId)?.nom ?? null,
    ownerName: owner ? personName(owner) : null,
    ownerEmail: owner?.email ?? null,
    currency: own(espaces).require(espaceId).devise,
    currentValue,
    calculatedValue,
    currentValueSource,
    tco,
    accumulatedDepreciation,
    healthScore,
  };
};

/** The asset as it is stored now. Events are in the order of their dates; every other list has the latest first. */
export const toBundle = (context: Context, assetId: number): Required<AssetBundle> => {
  const { own } = context;
  const asset = own(assets).require(assetId);
  // The summary and the schedule come from the same reading, so the asset, its figures and its
  // entries agree within one bundle.
  const { financial, schedule } = figuresReader(own)(asset);
  const ofAsset = { assetId };
  // Events are sorted latest first and then reversed, so two events of one day, with ids 4 and 7,
  // come out as 4 then 7. An event without a date counts as an empty text and lands first. Files
  // lose their path, which isn’t part of the answer.
  return {
    asset: toAsset(context, asset, financial),
    financial,
    depreciationEntries: schedule.reverse(),
    healthHistory: own(assetHealthRecords).where(ofAsset).reverse(),
    financialHistory: own(assetFinancialHistory).where(ofAsset).reverse(),
    events: latestFirst(own(assetEvents).where(ofAsset), ({ eventDate }) => eventDate ?? "").reverse(),
    repairs: latestFirst(own(assetRepairs).where(ofAsset), ({ repairDate }) => repairDate).map(withWholeCost),
    upgrades: latestFirst(own(assetUpgrades).where(ofAsset), ({ upgradeDate }) => upgradeDate),
    transfers: latestFirst(own(assetTransfers).where(ofAsset), ({ transferDate }) => transferDate),
    files: latestFirst(own(assetFiles).where(ofAsset), ({ createdAt }) => createdAt).map(({ path, ...file }) => file),
  };
};

/** Of two rows of one date, the one recorded last comes first. */
export const latestFirst = <Row extends { id: number }>(rows: readonly Row[], dateOf: (row: Row) => string) =>
  [...rows].sort((one, other) => dateOf(other).localeCompare(dateOf(one)) || other.id - one.id);
