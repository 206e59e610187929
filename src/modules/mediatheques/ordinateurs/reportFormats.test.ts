/*
 * Pins the edges where the formatters change unit and where a disk report begins to count as old.
 */
import { expect, test, vi } from "vitest";
import { describeDiskReport, formatFileSize, formatGigabytes } from "./reportFormats";

/**
 * French number formatting groups thousands with a non-breaking space, which would not equal the
 * ordinary space typed in "1 024 Ko".
 */
const plain = (text: string) => text.replace(/\s/g, " ");

test.each([
  [1536, "1,5 Ko"],
  [1_048_575, "1 024 Ko"],
  [1_048_576, "1 Mo"],
  [1_610_612_736, "1,5 Go"],
])("%i bytes are %s", (bytes, text) => {
  expect(plain(formatFileSize(bytes))).toBe(text);
});

test("a small file of a medium has no gigabyte", () => {
  expect(formatGigabytes(1536)).toBe("0 Go");
});

test.each([
  ["2026-01-10T10:00:00Z", false],
  ["2026-01-10T08:59:59Z", true],
  [null, true],
])("disks examined at %s at 11:00 are old: %s", (observedAt, isOld) => {
  // With the limit at two hours, 08:59:59 is one second too old.
  vi.setSystemTime("2026-01-10T11:00:00Z");
  expect(describeDiskReport(observedAt, String).includes("ne pas conclure à un disque sain")).toBe(isOld);
});
