/*
 * Writes tickets to CSV and reads them back with Papa Parse, to check what a spreadsheet would
 * find in each cell.
 */
import Papa from "papaparse";
import { expect, test } from "vitest";
import type { WifiVoucher } from "../records/voucher";
import { vouchersCsv } from "./vouchersCsv";

const voucher: WifiVoucher = {
  voucherId: 1,
  batchId: 1,
  planId: 1,
  deviceId: 1,
  publicCode: "WIFI-A",
  username: "u",
  connectionMethod: "ppsk",
  status: "sold",
  provisioningStatus: "succeeded",
  activatedAt: "2026-12-24T22:10:00Z",
  expiresAt: null,
};

test("a spreadsheet reads the tickets in French, and no text opens a cell of its own", () => {
  // Quotes and commas that would end the cell and start a formula in the next one, were they not
  // escaped.
  const username = 'a",=HYPERLINK(1),"b';
  const csv = vouchersCsv(
    [
      { ...voucher, username },
      { ...voucher, username: " =1+1" },
    ],
    "Indian/Antananarivo",
  );
  const [header, first, second] = Papa.parse<string[]>(csv, { delimiter: ";" }).data;
  expect(header?.join()).toBe("publicCode,username,connectionMethod,status,provisioningStatus,activatedAt,expiresAt");
  // 22:10 UTC is 01:10 the next day in Antananarivo, at UTC+3, and a null date is an empty cell.
  expect(first).toEqual(["WIFI-A", username, "QR Wi-Fi direct", "Vendu", "Réussi", "25/12/2026 01:10", ""]);
  // The apostrophe makes the formula plain text, even one that begins after a space.
  expect(second?.[1]).toBe("' =1+1");
});
