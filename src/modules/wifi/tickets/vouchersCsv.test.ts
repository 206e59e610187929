import { expect, test } from "vitest";
import { vouchersCsv } from "./vouchersCsv";

const header = "publicCode,username,connectionMethod,status,provisioningStatus,activatedAt,expiresAt";

test("no ticket gives the header alone", () => expect(vouchersCsv([])).toBe(header));

test.each([
  ["WIFI-A", '"WIFI-A"'],
  ['a,"b', '"a,\\"b"'],
  ["=1+1", `"'=1+1"`],
  ["-A", `"'-A"`],
])("the code %s is written %s", (publicCode, written) => {
  const voucher = {
    publicCode,
    username: "u",
    connectionMethod: "ppsk",
    status: "sold",
    activatedAt: null,
    expiresAt: null,
  };
  expect(vouchersCsv([{ ...voucher, provisioningStatus: "succeeded" }])).toBe(
    `${header}\n${written},"u","ppsk","sold","succeeded",null,null`,
  );
});
