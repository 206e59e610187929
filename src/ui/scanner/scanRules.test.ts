import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createReadFilter } from "./createReadFilter";
import { createSameCodeLock } from "./createSameCodeLock";
import { computeCropRect, scanCropRegion, toDetectionBox } from "./frameGeometry";
import { isValidScanCode, needsRepeatedRead } from "./scanCodeChecks";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  ["4006381333931", "ean_13", true],
  ["4006381333930", "ean_13", false],
  ["4006381333930", "EAN-13", false],
  ["400638133393", "ean_13", false],
  ["036000291452", "upc_a", true],
  ["96385074", "ean_8", true],
  ["4006381333930", "code_128", true],
  [" ", "code_128", false],
])("the code %s as %s is valid: %s", (code, format, isValid) => {
  expect(isValidScanCode(code, format)).toBe(isValid);
});

test("The band across the middle of the picture is decoded, and what is found there is told in the whole picture", () => {
  expect(computeCropRect(1280, 720, scanCropRegion)).toEqual({ x: 25, y: 244, width: 1228, height: 230 });
  const points = [
    { x: 320, y: 360 },
    { x: 960, y: 396 },
    { x: Number.NaN, y: 0 },
  ];
  expect(toDetectionBox(points, 1280, 720)).toEqual({ left: 0.25, top: 0.5, width: 0.5, height: 0.050000000000000044 });
  expect(toDetectionBox([], 1280, 720)).toBeNull();
});

test("A format that is often misread counts at its second equal read", () => {
  const filter = createReadFilter(1000);
  expect(["ean_13", "upc_a", "ean_8", "code_128"].filter(needsRepeatedRead)).toEqual(["ean_8", "code_128"]);
  expect(["A", "B", "B", "B", "B"].map((code) => filter.confirms(code, "code_128"))).toEqual([
    false,
    false,
    true,
    false,
    true,
  ]);
});

test("A code that stays in view is passed on about once a second", () => {
  const filter = createReadFilter(1000);
  const passed = Array.from({ length: 22 }, (_, tenth) => {
    vi.setSystemTime(tenth * 100);
    return filter.isNew("A") ? tenth * 100 : [];
  }).flat();
  expect(passed).toEqual([0, 1000, 2000]);
});

test("Scanning one product after the other, an item counts again once the camera has lost it for 1.2 s", () => {
  const onUnlock = vi.fn();
  const lock = createSameCodeLock(1200, onUnlock);
  const loseSightFor = (duration: number) => {
    lock.seeNothing();
    vi.advanceTimersByTime(duration / 2);
    lock.seeNothing();
    vi.advanceTimersByTime(duration / 2);
  };
  expect(lock.take("A")).toBe(true);
  expect(lock.take("A")).toBe(false);
  loseSightFor(500);
  lock.see("A");
  loseSightFor(1000);
  expect(lock.take("A")).toBe(false);
  expect(lock.take("B")).toBe(true);
  loseSightFor(1200);
  expect(onUnlock).toHaveBeenCalledOnce();
  expect(lock.take("B")).toBe(true);
});
