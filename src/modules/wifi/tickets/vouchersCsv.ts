/*
 * Builds the CSV of a list of tickets: codes become the French words of the page, and dates become
 * local times in the given zone. `toCsv` then joins the header and the rows.
 */
import { toCsv } from "@/core/values/csvCell";
import { wordOf } from "@/core/values/words";
import { type WifiVoucher, wifiProvisioningWords, wifiVoucherStatusWords } from "../records/voucher";

/**
 * Same order as the cells of each row below: a field added or moved here must be added or moved
 * there.
 */
const header = [
  "publicCode",
  "username",
  "connectionMethod",
  "status",
  "provisioningStatus",
  "activatedAt",
  "expiresAt",
];

/**
 * Used by the table’s column too, so a new wording changes both.
 */
export const connectionLabel = (method: string) => (method === "ppsk" ? "QR Wi-Fi direct" : "QR portail");

/** The rows as the page shows them, under the names of the fields. */
export const vouchersCsv = (vouchers: readonly WifiVoucher[], timeZone: string) => {
  // Spreadsheets read "28/12/2026 14:30" as a date.
  const format = new Intl.DateTimeFormat("fr-FR", { dateStyle: "short", timeStyle: "short", timeZone });
  // Null passes through unformatted; `new Date(null)` would otherwise print a date in 1970.
  const moment = (date: string | null) => date && format.format(new Date(date));
  const rows = vouchers.map((voucher) => [
    voucher.publicCode,
    voucher.username,
    connectionLabel(voucher.connectionMethod),
    wordOf(wifiVoucherStatusWords, voucher.status),
    wordOf(wifiProvisioningWords, voucher.provisioningStatus),
    moment(voucher.activatedAt),
    moment(voucher.expiresAt),
  ]);
  return toCsv([header, ...rows]);
};
