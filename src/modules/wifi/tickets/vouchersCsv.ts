import type { WifiVoucher } from "../records/voucher";

const fields = [
  "publicCode",
  "username",
  "connectionMethod",
  "status",
  "provisioningStatus",
  "activatedAt",
  "expiresAt",
] as const;

/** A cell is JSON text. The apostrophe keeps a spreadsheet from running it as a formula. */
const cell = (value: string | null) => JSON.stringify(value?.replace(/^[=+@-]/, "'$&") ?? null);

export const vouchersCsv = (vouchers: readonly Pick<WifiVoucher, (typeof fields)[number]>[]) =>
  [fields, ...vouchers.map((voucher) => fields.map((field) => cell(voucher[field])))]
    .map((cells) => cells.join(","))
    .join("\n");
