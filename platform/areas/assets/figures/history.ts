import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { now } from "@platform/core/time";
import type { AssetFinancialEventType } from "@/modules/assets/records/words";
import { assetFinancialHistory, assetHealthRecords, assets, type StoredAsset } from "../collections";
import { figuresReader } from "./figures";

/** Runs a write that may move an asset’s figures, and adds their change to its histories, dated `day`. */
export const withHistory = <Result>(
  own: Own,
  asset: StoredAsset,
  eventType: AssetFinancialEventType,
  write: () => Result,
  day = todayOf(own),
) => {
  const previousValue = figuresReader(own, day)(asset).financial.currentValue;
  const result = write();
  const changed = own(assets).change(asset.id, {
    updatedAt: now(),
    lastFinancialCalculationAt: now(),
    depreciationBookedIn: null,
  });
  recordFigures(own, changed, eventType, previousValue, day);
  return result;
};

/** The health history gets a line when the score has moved, and when somebody asked for the calculation. */
export const recordFigures = (
  own: Own,
  asset: StoredAsset,
  eventType: AssetFinancialEventType,
  previousValue: number | null,
  day: string,
) => {
  const { currentValue, tco, healthScore } = figuresReader(own, day)(asset).financial;
  const [assetId, createdAt] = [asset.id, now()];
  own(assetFinancialHistory).add({
    assetId,
    eventType,
    previousValue,
    newValue: currentValue,
    newTco: tco,
    newHealthScore: healthScore,
    effectiveDate: day,
    createdAt,
  });
  const previousHealthScore = own(assetHealthRecords).where({ assetId }).at(-1)?.healthScore ?? null;
  if (healthScore !== previousHealthScore || eventType === "financial_recalculation")
    own(assetHealthRecords).add({ assetId, healthScore, previousHealthScore, measuredAt: day, createdAt });
};
