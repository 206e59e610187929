import { todayOf } from "@platform/core/calendar/todayOf";
import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import type { Store } from "@platform/core/store";
import { subtractAmounts, sumAmounts } from "@/core/values/amounts";
import { groupBy } from "@/core/values/groupBy";
import type { AssetDepreciationEntry } from "@/modules/assets/records/bundle";
import { entries, fiscalYears } from "../../comptabilite/books/collections";
import { ensurePeriod, firstOpenDate } from "../../comptabilite/books/periods";
import { postOperation } from "../../comptabilite/books/postOperation";
import { isIntegrationActive } from "../../workspace/modules/espaceModules";
import { assets, assetUpgrades, type StoredAsset } from "../collections";
import { postUpgrade } from "../registre/purchaseEntry";
import { monthNumber } from "./depreciation";
import { figuresReader } from "./figures";

const integration = "assetsToAccounting";

/**
 * Brings upgrades, and the depreciation of every month that has ended, into the books: one entry a month, for all assets
 * whose purchase is there. Called before each reading, it has work only in a new month, and after an asset’s figures have moved.
 */
export const bookDepreciation = (store: Store, own: Own, today = todayOf(own)) => {
  const month = today.slice(0, 7);
  const due = own(assets).where(({ depreciationBookedIn }) => depreciationBookedIn !== month);
  if (due.length === 0 || !isIntegrationActive(own, integration)) return;
  try {
    store.transaction(() => {
      bookMissing(own, due, today);
      for (const { id } of due) own(assets).change(id, { depreciationBookedIn: month });
    });
  } catch (error) {
    // The books can't take it now, for want of a journal, say: the lines keep waiting, and the reading goes on.
    if (!(error instanceof Refusal)) throw error;
  }
};

const bookMissing = (own: Own, due: StoredAsset[], today: string) => {
  const purchases = own(entries).where({ sourceModule: "assets", sourceEntityType: "asset" });
  const inBooks = new Set(purchases.map(({ sourceEntityId }) => sourceEntityId));
  const figuresOf = figuresReader(own, today);
  // What cost nothing has no entry, and isn’t kept out for that.
  const purchased = due.filter(({ id, purchasePrice }) => inBooks.has(id) || purchasePrice === 0);
  for (const asset of purchased)
    for (const upgrade of own(assetUpgrades).where({ assetId: asset.id })) postUpgrade(own, asset, upgrade);
  const missing = purchased.flatMap((asset) => missingAmounts(asset, figuresOf(asset).schedule));

  // Closed months share the first open day.
  const byDay = groupBy(missing, ({ periodEnd }) => firstOpenDate(own, periodEnd));
  for (const [day, amounts] of [...byDay].sort(([one], [other]) => one.localeCompare(other))) {
    const accountingEntryId = postMonth(own, day, amounts);
    if (accountingEntryId === null) continue;
    for (const [assetId, ofAsset] of groupBy(amounts, (one) => one.assetId)) {
      const booked = ofAsset.map(({ periodEnd, amount }) => ({ periodEnd, amount, accountingEntryId }));
      const { bookedDepreciation } = own(assets).require(assetId);
      own(assets).change(assetId, { bookedDepreciation: [...bookedDepreciation, ...booked] });
    }
  }
};

type MissingAmount = { assetId: number; periodEnd: string; amount: number };

/** What the books lack of each month: all of it at first, then what a correction changed, be the month out of the plan. */
const missingAmounts = (
  { id: assetId, bookedDepreciation }: StoredAsset,
  schedule: AssetDepreciationEntry[],
): MissingAmount[] => {
  const months = groupBy(
    [
      ...schedule.map(({ periodEnd, depreciationAmount }) => ({ periodEnd, amount: depreciationAmount })),
      ...bookedDepreciation.map(({ periodEnd, amount }) => ({ periodEnd, amount: -amount })),
    ],
    ({ periodEnd }) => periodEnd,
  );
  return [...months]
    .map(([periodEnd, amounts]) => ({ assetId, periodEnd, amount: sumAmounts(amounts.map(({ amount }) => amount)) }))
    .filter(({ amount }) => amount !== 0);
};

/** What belongs to a fiscal year before that of `day` has no place in this one’s result. */
const postMonth = (own: Own, day: string, amounts: MissingAmount[]) => {
  const { startDate } = own(fiscalYears).require(ensurePeriod(own, day).fiscalYearId);
  const sumOf = (rows: MissingAmount[]) => sumAmounts(rows.map(({ amount }) => amount));
  const total = sumOf(amounts);
  const earlier = sumOf(amounts.filter(({ periodEnd }) => periodEnd < startDate));
  const entry = postOperation(own, {
    integration,
    source: { sourceModule: "assets", sourceEntityType: "depreciation", sourceEntityId: monthNumber(day) },
    journal: "general",
    date: day,
    reference: null,
    description: total < 0 ? "Reprise d’amortissements du matériel" : "Dotation aux amortissements du matériel",
    lines: [
      { account: "retainedEarnings", debit: earlier, label: "Amortissements des exercices précédents" },
      { account: "depreciation", debit: subtractAmounts(total, earlier) },
      { account: "accumulatedDepreciation", credit: total },
    ],
  });
  return entry?.entryId ?? null;
};
