import { formatNumber } from "@/ui/format";
import type { Count, TasmioDashboard } from "../records/tasmioDashboard";

export const formatCount = (count: Count) =>
  Number.isFinite(Number(count)) ? formatNumber(Math.round(Number(count))) : "0";

const monthFormat = new Intl.DateTimeFormat("fr-FR", { month: "short", timeZone: "UTC" });

/** "janv." for "2026-01"; a key that is no month as it comes. */
export const formatMonthKey = (key: string) =>
  /^\d{4}-(0[1-9]|1[0-2])$/.test(key) ? monthFormat.format(new Date(key)) : key || "—";

/** The documents of each month, and the downloads of those same months. */
export const alignActivity = ({ documentsByMonth, downloadsByMonth }: TasmioDashboard["charts"]) => {
  const documents = documentsByMonth.map(({ count }) => Number(count));
  const downloads = documentsByMonth.map(({ key }) => {
    const month = downloadsByMonth.find((other) => other.key === key);
    if (!month) throw new Error(`Le mois ${key} est absent des téléchargements.`);
    return Number(month.count);
  });
  return {
    months: documentsByMonth.map(({ key }) => formatMonthKey(key)),
    documents,
    downloads,
    hasActivity: [...documents, ...downloads].some((count) => count !== 0),
  };
};
