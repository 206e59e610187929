/*
 * Turns a ticket’s limits into French lines, in the order of the `limits` table. Each row names a
 * field, its label and its formatter, and the accepted card type is derived from those field
 * names, so a new row extends both.
 */
import type { WifiPrintCard } from "../../records/voucher";

/**
 * Keeps the default of three decimals at most: 1536 bytes give "1,536".
 */
const quotaFormat = new Intl.NumberFormat("fr-MG");
/**
 * One decimal at most: 512,000 b/s is 0.512 Mb/s and prints as "0,5".
 */
const rateFormat = new Intl.NumberFormat("fr-MG", { maximumFractionDigits: 1 });

/**
 * Takes the largest unit that divides evenly, so 172,800 s is "2 j" but 90,000 s is "25 h".
 * Anything else rounds up to the minute.
 */
const formatDuration = (seconds: number) => {
  if (seconds % 86_400 === 0) return `${seconds / 86_400} j`;
  return seconds % 3600 === 0 ? `${seconds / 3600} h` : `${Math.ceil(seconds / 60)} min`;
};

/**
 * Units are powers of 1000, not 1024.
 */
const formatQuota = (bytes: number) => {
  if (bytes >= 1e9) return `${quotaFormat.format(bytes / 1e9)} Go`;
  return bytes >= 1e6 ? `${quotaFormat.format(bytes / 1e6)} Mo` : `${quotaFormat.format(bytes / 1e3)} Ko`;
};

/** Below 50 Kb/s, megabits would be rounded to 0. */
const formatRate = (bitsPerSecond: number) =>
  bitsPerSecond < 50_000
    ? `${rateFormat.format(bitsPerSecond / 1e3)} Kb/s`
    : `${rateFormat.format(bitsPerSecond / 1e6)} Mb/s`;

/**
 * `as const` keeps the field names literal, which the parameter type of `cardLimits` needs.
 */
const limits = [
  ["durationSeconds", "Durée", formatDuration],
  ["validitySeconds", "Validité", formatDuration],
  ["dataLimitBytes", "Quota", formatQuota],
  ["maxDevices", "Appareils", String],
  ["downloadRateBps", "Réception", formatRate],
  ["uploadRateBps", "Envoi", formatRate],
] as const;

/** One line for each limit that a ticket has. */
export const cardLimits = (card: Partial<Pick<WifiPrintCard, (typeof limits)[number][0]>>) =>
  limits.flatMap(([field, label, format]) => {
    // Tests the type, not the truth, of the value: 0 is a limit and keeps its line, while null or
    // an absent field has none.
    const value = card[field];
    return typeof value === "number" ? [`${label} : ${format(value)}`] : [];
  });
