import { expect, test } from "vitest";
import type { CrmCustomFieldKind } from "../../records/customField";
import { describeValue, toEntries, withEntries } from "./customFieldEntries";

const kinds: Record<string, CrmCustomFieldKind> = { seats: "number", note: "text", loyal: "boolean", vip: "boolean" };
const definitions = Object.entries(kinds).map(([key, kind], id) => ({ id, key, kind, label: key, options: [] }));
const stored = { seats: 0, note: "À midi", loyal: false, vip: null, removed: "kept" };

test.each([
  [{}, {}],
  [{ seats: "12.5" }, { seats: 12.5 }],
  [{ seats: "" }, { seats: null }],
  [{ note: "  " }, { note: null }],
  [{ vip: true }, { vip: true }],
])("entering %j changes %j, and no other value", (typed, changed) => {
  const entries = { ...toEntries(definitions, stored), ...typed };
  expect(withEntries(definitions, stored, entries)).toEqual({ ...stored, ...changed });
});

test.each([
  ["date", "2027-01-05", "5\u00a0janv.\u00a02027"],
  ["number", -18.87921, "-18,87921"],
  ["number", 1200.5, "1\u202f200,5"],
  ["boolean", false, "Non"],
  ["text", "2027-01-05", "2027-01-05"],
  ["date", null, "Non renseigné"],
] as const)("a %s of %j reads %j", (kind, value, words) => {
  expect(describeValue({ kind }, value)).toBe(words);
});
