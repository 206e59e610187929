/*
 * Describes the data behind one asset's pages: the asset itself, its computed figures and the
 * lists of what happened to it. These are types alone, so nothing here checks a server's answer at
 * run time. The bundle ties them together, and its optional members oblige a reader to cope with a
 * missing list.
 */
import type { Asset } from "./asset";
import type { AssetEvent } from "./event";
import type { AssetFile } from "./file";
import type { AssetRepair, AssetUpgrade } from "./repair";
import type { AssetTransfer } from "./transfer";
import type { AssetCondition, AssetDepreciationMethod } from "./words";

/**
 * Several figures also stand on `Asset`, such as `tco` and `healthScore`. `currentValue` is a
 * plain number here, while the asset's own may be null.
 */
export type AssetFinancialSummary = {
  currentValue: number;
  calculatedValue: number;
  residualValue: number;
  accumulatedDepreciation: number;
  tco: number;
  totalCost: number;
  repairCosts: number;
  maintenanceCosts: number;
  capitalizedUpgrades: number;
  salePrice: number;
  profitLoss: number;
  healthScore: number;
  currentValueSource: string;
  conditionStatus: AssetCondition;
  depreciationMethod: AssetDepreciationMethod;
  usefulLifeMonths: number;
};

export type AssetDepreciationEntry = {
  id: number;
  periodStart: string;
  periodEnd: string;
  depreciationMethod: AssetDepreciationMethod;
  depreciationAmount: number;
  openingValue: number;
  closingValue: number;
  accumulatedDepreciation: number;
  accountingEntryId: number | null;
};

export type AssetHealthRecord = {
  id: number;
  healthScore: number;
  previousHealthScore: number | null;
  measuredAt: string | null;
  createdAt: string;
};

/**
 * The previous and new values and the cost may be null; the health score may not.
 */
export type AssetFinancialHistoryEntry = {
  id: number;
  /** As a rule an `AssetFinancialEventType`. */
  eventType: string;
  previousValue: number | null;
  newValue: number | null;
  newTco: number | null;
  newHealthScore: number;
  effectiveDate: string | null;
  createdAt: string;
};

/** All that an asset’s pages show. A server may leave out the optional parts, and any figure of `financial`. */
export type AssetBundle = {
  asset: Asset;
  /**
   * It can be absent, null or incomplete, so `financial?.tco` may still be undefined when
   * `financial` is there.
   */
  financial?: Partial<AssetFinancialSummary> | null;
  depreciationEntries?: AssetDepreciationEntry[];
  healthHistory?: AssetHealthRecord[];
  financialHistory?: AssetFinancialHistoryEntry[];
  events?: AssetEvent[];
  repairs: AssetRepair[];
  upgrades?: AssetUpgrade[];
  transfers: AssetTransfer[];
  files: AssetFile[];
};
