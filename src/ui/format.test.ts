import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { formatBytes, formatDate, formatElapsedShort, formatModifiedAgo } from "./format";

const now = new Date("2025-06-15T12:00:00Z");
const minute = 60;
const hour = 60 * minute;
const day = 24 * hour;
const secondsAgo = (seconds: number) => new Date(now.getTime() - seconds * 1000);

beforeEach(() => void vi.useFakeTimers({ now }));
afterEach(() => void vi.useRealTimers());

test.each([
  [-5.5, "0 s"],
  [59, "59 s"],
  [60, "1 min"],
  [hour, "1 h"],
  [7 * day - hour, "6 j"],
  [7 * day, "1 sem."],
  [27 * day, "3 sem."],
  [28 * day, "1 mois"],
  [359 * day, "11 mois"],
  [360 * day, "1 an"],
  [800 * day, "2 ans"],
])("%d seconds ago is written %s", (seconds, text) => expect(formatElapsedShort(secondsAgo(seconds))).toBe(text));

test.each([
  [-5.5, "Modifié à l'instant"],
  [59 * minute, "Modifié il y a 59 min"],
  [day, "Modifié il y a 1 jour"],
  [400 * day, "Modifié il y a 400 jours"],
])("%d seconds ago, a document says %s", (seconds, text) => expect(formatModifiedAgo(secondsAgo(seconds))).toBe(text));

test("an age that is missing or unreadable leaves no trace", () => {
  expect([formatElapsedShort("hier"), formatModifiedAgo("")]).toEqual(["", "—"]);
});

test("a calendar day is the same in every time zone; a moment is not", () => {
  const timeZone = "America/Los_Angeles";
  expect(formatDate("2025-02-05", { timeZone })).toBe("5\u00a0févr.\u00a02025");
  expect(formatDate("2025-02-05T01:00:00Z", { timeZone })).toBe("4\u00a0févr.\u00a02025");
});

test.each([
  [0, 1024, "0 o"],
  [1023, 1024, "1 023 o"],
  [31_642, 1024, "30,9 Ko"],
  [2e9, 1000, "2 Go"],
  [9e15, 1000, "9 000 To"],
])("%d bytes, in steps of %d, are written %s", (bytes, step, text) =>
  expect(formatBytes(bytes, step).replace(/\s/g, " ")).toBe(text),
);
