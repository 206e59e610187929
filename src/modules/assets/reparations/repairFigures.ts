import { sumAmounts } from "@/core/values/amounts";
import { amountOrZero } from "../fiche/assetFigures";
import { assetRepairTypeWords } from "../records/words";

type CountedRepair = { repairType: string; repairCost: number | string | null; parts?: readonly unknown[] };

export type RepairFigure = { total: number; byType: number[] };

/** `byType` follows `assetRepairTypeWords`. A repair of another type enters the totals only. */
export const repairFigures = (repairs: readonly CountedRepair[]) => {
  const figure = (measure: (repair: CountedRepair) => number): RepairFigure => {
    const sum = (rows: readonly CountedRepair[]) => sumAmounts(rows.map(measure));
    return {
      total: sum(repairs),
      byType: Object.keys(assetRepairTypeWords).map((type) =>
        sum(repairs.filter(({ repairType }) => repairType === type)),
      ),
    };
  };
  return {
    count: figure(() => 1),
    cost: figure(({ repairCost }) => amountOrZero(repairCost)),
    parts: figure(({ parts }) => parts?.length ?? 0),
  };
};
