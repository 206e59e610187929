/** A fixed asset, as the accounting sees it. */
export type AccountingAsset = {
  assetId: number;
  code: string;
  name: string;
  /** With what upgrades have added since. */
  purchasePrice: number | null;
  accumulatedDepreciation: number;
  currentValue: number;
  depreciationMethod: string;
  status: string;
};
