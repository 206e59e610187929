/*
 * Checks the sequence of delays under a fake clock, which makes the 8000 ms of a stable connection
 * pass at once.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createBackoff } from "./createBackoff";

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test("a connection refused again and again is tried ever more slowly, until one has held", () => {
  const { noteConnection, takeDelay } = createBackoff();
  expect([1, 2, 3, 4, 5, 6, 7].map(takeDelay)).toEqual([0, 800, 1600, 3200, 6400, 8000, 8000]);
  noteConnection();
  // The connection has held for 0 ms, so the delay stays at its ceiling.
  expect(takeDelay()).toBe(8000);
  noteConnection();
  vi.advanceTimersByTime(8000);
  expect([takeDelay(), takeDelay()]).toEqual([0, 800]);
});
