/*
 * Defines the columns of the three history tables in the financial panel. Two sets depend on the
 * currency and are built by functions; the health set shows no money and is a constant. Amount
 * columns come from one builder, and its result is spread where a column needs further settings.
 */
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { wordOf } from "@/core/values/words";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import type { FtTableColumn } from "@/ui/table/FtTable";
import { formatAssetDate } from "../../formatAssetDate";
import type { AssetDepreciationEntry, AssetFinancialHistoryEntry, AssetHealthRecord } from "../../records/bundle";
import { assetDepreciationMethodLabel } from "../../records/labels";
import { assetFinancialEventWords } from "../../records/words";
import { readHealthScore } from "../assetFigures";

/**
 * A missing score reads "0 / 100" and 72.5 reads "73 / 100"; a caller that wants a dash must test
 * for null first.
 */
export const formatHealthScore = (score: number | null) => `${readHealthScore(score)} / 100`;

/**
 * The key is both the id of the column and the field read from the row. The row type asks for that
 * field alone, so the column fits any entry that has it as a number or null.
 */
const amountColumn = <Key extends string>(
  key: Key,
  header: string,
  currency: string,
): FtTableColumn<Record<Key, number | null>> => ({
  key,
  header,
  isNumber: true,
  // A missing amount shows a dash, while a real 0 is formatted as money, so the two stay distinct.
  render: ({ [key]: amount }) =>
    amount === null || amount === undefined ? "—" : formatAccountingAmount(amount, currency),
});

export const depreciationColumns = (currency: string): FtTableColumn<AssetDepreciationEntry>[] => [
  {
    key: "period",
    header: "Période",
    // Neither date breaks inside; the space between the two spans is where the line may wrap.
    render: ({ periodStart, periodEnd }) => (
      <>
        <span className="whitespace-nowrap">{formatAssetDate(periodStart)} -</span>{" "}
        <span className="whitespace-nowrap">{formatAssetDate(periodEnd)}</span>
      </>
    ),
  },
  {
    key: "method",
    header: "Méthode",
    label: "",
    render: (line) => assetDepreciationMethodLabel(line.depreciationMethod),
  },
  { ...amountColumn("depreciationAmount", "Montant", currency), label: "", isKeyFigure: true },
  amountColumn("openingValue", "Ouverture", currency),
  amountColumn("closingValue", "Clôture", currency),
  amountColumn("accumulatedDepreciation", "Cumul", currency),
  {
    key: "status",
    header: "Statut",
    // The status is not a field of its own: an entry counts as posted once it carries an
    // accounting entry id.
    render: ({ accountingEntryId }) =>
      accountingEntryId ? (
        <StatusBadge tone="good">Comptabilisé</StatusBadge>
      ) : (
        <StatusBadge>À comptabiliser</StatusBadge>
      ),
  },
];

/**
 * An event type without a word, or with an empty one, gets the general label.
 */
const financialHistoryEventLabel = (eventType: string) => wordOf(assetFinancialEventWords, eventType) || "Historique";

export const financialHistoryColumns = (currency: string): FtTableColumn<AssetFinancialHistoryEntry>[] => [
  { key: "event", header: "Événement", render: ({ eventType }) => financialHistoryEventLabel(eventType) },
  amountColumn("previousValue", "Ancienne valeur", currency),
  { ...amountColumn("newValue", "Nouvelle valeur", currency), isKeyFigure: true },
  amountColumn("newTco", "TCO", currency),
  { key: "health", header: "Santé", isNumber: true, render: ({ newHealthScore }) => formatHealthScore(newHealthScore) },
  {
    key: "date",
    header: "Date",
    label: "",
    // With || an empty effective date falls back on the creation date too, which ?? would not do.
    render: (entry) => formatAssetDate(entry.effectiveDate || entry.createdAt),
  },
];

export const healthHistoryColumns: FtTableColumn<AssetHealthRecord>[] = [
  { key: "score", header: "Score", render: ({ healthScore }) => formatHealthScore(healthScore) },
  {
    key: "previous",
    header: "Score précédent",
    // The default turns undefined into null, so one test covers both; an earlier score of 0 still
    // reads "0 / 100".
    render: ({ previousHealthScore = null }) =>
      previousHealthScore === null ? "-" : formatHealthScore(previousHealthScore),
  },
  {
    key: "date",
    header: "Date",
    label: "",
    render: (record) => formatAssetDate(record.measuredAt || record.createdAt),
  },
];
