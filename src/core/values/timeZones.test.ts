/*
 * Checks that a local clock time becomes the right moment, with whole-hour and half-hour offsets,
 * clock changes, impossible dates and an unknown zone.
 */
import { expect, test } from "vitest";
import { momentOfLocalTime, withOffset } from "./timeZones";

test.for([
  ["2026-03-01T00:10", "Indian/Antananarivo", "2026-03-01T00:10:00+03:00"],
  ["2026-07-01T09:30", "America/St_Johns", "2026-07-01T09:30:00-02:30"],
  ["2026-03-29T03:00", "Europe/Paris", "2026-03-29T03:00:00+02:00"],
  ["2026-03-29T02:30", "Europe/Paris", null],
  ["2026-10-25T02:30", "Europe/Paris", "2026-10-25T02:30:00+02:00"],
  ["2026-02-30T09:00", "UTC", null],
  ["2026-03-01T09:00", "Nulle/Part", "2026-03-01T09:00:00+00:00"],
] as const)("%s in %s is %s", ([local, timeZone, expected]) => {
  const moment = momentOfLocalTime(local, timeZone);
  // A null moment passes through `&&`, so those rows expect null itself.
  expect(moment && withOffset(moment, timeZone)).toBe(expected);
});
