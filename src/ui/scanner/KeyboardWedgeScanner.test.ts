import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { KeyboardWedgeScanner } from "./KeyboardWedgeScanner";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const keydown = (key: string, modifiers = {}, pressedAt = performance.now()) =>
  Object.defineProperty(Object.assign(new Event("keydown", { cancelable: true }), { key, ...modifiers }), "timeStamp", {
    value: pressedAt,
  });

test.each([
  ["a code ends with Enter", "A0 B20 C40 Enter60", ["ABC at 60"]],
  ["or with a silence", "A0 B20 C40", ["ABC at 290"]],
  ["a slower key starts a new one", "A0 B60 C80 D100 Enter120", ["BCD at 120"]],
  ["an Enter that comes late is somebody’s own", "A0 B20 C40 Enter180", []],
  ["a Shift is no part of it", "A0 Shift10 B20 C40 Tab60", ["ABC at 60"]],
  ["two characters are none", "A0 B20 Enter40", []],
])("%s: %s", (_, keys, expected) => {
  const target = new EventTarget();
  const start = performance.now();
  const scans: string[] = [];
  const scanner = new KeyboardWedgeScanner((code) => scans.push(`${code} at ${performance.now() - start}`), { target });
  scanner.start();
  for (const [, key = "", at] of keys.matchAll(/([A-Za-z]+)(\d+)/g)) {
    vi.advanceTimersByTime(Number(at) - (performance.now() - start));
    target.dispatchEvent(keydown(key));
  }
  vi.advanceTimersByTime(1000);
  expect(scans).toEqual(expected);
});

test("The Enter of a scan does nothing else; that of a person does what it always does", () => {
  const target = new EventTarget();
  new KeyboardWedgeScanner(() => {}, { target }).start();
  const typed = keydown("Enter");
  const scanned = keydown("Enter");
  const keys = [typed, ..."400".split("").map((key) => keydown(key)), keydown("v", { ctrlKey: true }), scanned];
  for (const key of keys) target.dispatchEvent(key);
  expect([typed.defaultPrevented, scanned.defaultPrevented]).toEqual([false, true]);
});

test.each([
  ["a scanner’s keys that arrive one by one are a code", { pressedEvery: 20, arrivingEvery: 120 }, ["3760012345678"]],
  ["a person’s keys that arrive at once are none", { pressedEvery: 150, arrivingEvery: 0 }, []],
])("on a busy page %s", (_, { pressedEvery, arrivingEvery }, expected) => {
  const target = new EventTarget();
  const scans: string[] = [];
  new KeyboardWedgeScanner((code) => scans.push(code), { target }).start();
  const start = performance.now();
  for (const [index, key] of [..."3760012345678", "Enter"].entries()) {
    vi.advanceTimersByTime(arrivingEvery);
    target.dispatchEvent(keydown(key, {}, start + index * pressedEvery));
  }
  expect(scans).toEqual(expected);
});
