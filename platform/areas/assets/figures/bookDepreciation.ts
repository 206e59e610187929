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
import { monthNumber, periodOf } from "./depreciation";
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
  const { periodEnd: lastEnd } = periodOf(monthNumber(today) - 1);
  const purchased = due.filter(({ id }) => inBooks.has(id));
  for (const asset of purchased)
    for (const upgrade of own(assetUpgrades).where({ assetId: asset.id })) postUpgrade(own, asset, upgrade);
  const missing = purchased.flatMap((asset) => missingAmounts(asset, figuresOf(asset).schedule, lastEnd));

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

/** The months that were never booked. What has changed in the others, after a corrected price say, joins the last month. */
const missingAmounts = (
  { id: assetId, bookedDepreciation }: StoredAsset,
  schedule: AssetDepreciationEntry[],
  lastEnd: string,
): MissingAmount[] => {
  const months = schedule
    .filter(({ accountingEntryId }) => accountingEntryId === null)
    .map(({ periodEnd, depreciationAmount }) => ({ assetId, periodEnd, amount: depreciationAmount }));
  const total = schedule.at(-1)?.accumulatedDepreciation ?? 0;
  const correction = subtractAmounts(total, sumAmounts([...bookedDepreciation, ...months].map(({ amount }) => amount)));
  return correction === 0 ? months : [...months, { assetId, periodEnd: lastEnd, amount: correction }];
};

/** What belongs to a fiscal year before that of `day` has no place in this one’s result. */
const postMonth = (own: Own, day: string, amounts: MissingAmount[]) => {
  const { startDate } = own(fiscalYears).require(ensurePeriod(own, day).fiscalYearId);
  const sumOf = (rows: MissingAmount[]) => sumAmounts(rows.map(({ amount }) => amount));
  const earlier = sumOf(amounts.filter(({ periodEnd }) => periodEnd < startDate));
  const entry = postOperation(own, {
    integration,
    source: { sourceModule: "assets", sourceEntityType: "depreciation", sourceEntityId: monthNumber(day) },
    journal: "general",
    date: day,
    reference: null,
    description: "Dotation aux amortissements du matériel",
    lines: [
      { account: "retainedEarnings", debit: earlier, label: "Amortissements des exercices précédents" },
      { account: "depreciation", debit: subtractAmounts(sumOf(amounts), earlier) },
      { account: "accumulatedDepreciation", credit: sumOf(amounts) },
    ],
  });
  return entry?.entryId ?? null;
};
