/*
 * Tests the renewal scheduler on a fake clock, with mocks for the renewal and for the error
 * report. Each test sets an expiration, moves the time forward and counts the calls, so days pass
 * at once and the limits are exact to the millisecond.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createSessionRenewalScheduler } from "./createSessionRenewalScheduler";

const second = 1000;
const minute = 60 * second;
const day = 24 * 60 * minute;

const renew = vi.fn<() => Promise<unknown>>();
const onError = vi.fn();
/**
 * Reads the fake clock, so it has to be called inside a test, once `beforeEach` has installed the
 * timers.
 */
const inFuture = (delay: number) => new Date(Date.now() + delay).toISOString();

beforeEach(() => {
  vi.useFakeTimers();
  // The reset also removes the implementation or rejection that an earlier test has set.
  renew.mockReset().mockResolvedValue(null);
  onError.mockReset();
});
afterEach(() => {
  vi.useRealTimers();
});

// Renewal is due a minute before the end: at 9 minutes for a session of 10. 40 days are
// 3,456,000,000 ms, more than the 2,147,483,647 a timer can hold, so that row passes only if the
// wait is split.
test.each([
  ["10 minutes", 10 * minute, 9 * minute],
  ["40 days", 40 * day, 40 * day - minute],
  ["30 seconds", 30 * second, 0],
  ["a moment past", -minute, 0],
])("a session that expires in %s is renewed in time, once", async (_name, lifetime, delay) => {
  createSessionRenewalScheduler({ renew, onError }).setExpiration(inFuture(lifetime));
  if (delay > 0) await vi.advanceTimersByTimeAsync(delay - 1);
  expect(renew).toHaveBeenCalledTimes(delay > 0 ? 0 : 1);
  await vi.advanceTimersByTimeAsync(minute);
  expect(renew).toHaveBeenCalledTimes(1);
});

test("a clock ahead by the session's length costs one renewal a minute, not one after the other", async () => {
  const scheduler = createSessionRenewalScheduler({ renew, onError });
  // Each renewal brings an expiration that is already past, which would be due at once without the
  // minimum pause.
  renew.mockImplementation(async () => scheduler.setExpiration(inFuture(-second)));
  scheduler.setExpiration(inFuture(-minute));
  await vi.advanceTimersByTimeAsync(minute - 1);
  expect(renew).toHaveBeenCalledTimes(1);
  await vi.advanceTimersByTimeAsync(minute);
  expect(renew).toHaveBeenCalledTimes(2);
});

test("a renewal that failed is tried again when the person returns, and never for somebody who has left", async () => {
  const scheduler = createSessionRenewalScheduler({ renew, onError });
  renew.mockRejectedValue(new Error("unreachable"));
  scheduler.setExpiration(inFuture(0));
  // Ten minutes without a second call: a failure sets no timer of its own.
  await vi.advanceTimersByTimeAsync(10 * minute);
  expect(renew).toHaveBeenCalledTimes(1);
  expect(onError).toHaveBeenCalledTimes(1);
  scheduler.reconcile();
  expect(renew).toHaveBeenCalledTimes(2);
  // Runs before the second rejection is handled, so that error finds no expiration and isn't
  // reported: `onError` stays at one call.
  scheduler.setExpiration(null);
  await vi.advanceTimersByTimeAsync(day);
  scheduler.reconcile();
  expect(renew).toHaveBeenCalledTimes(2);
  expect(onError).toHaveBeenCalledTimes(1);
});

test("an expiration that is no date is reported and renews nothing", async () => {
  createSessionRenewalScheduler({ renew, onError }).setExpiration("bientôt");
  await vi.advanceTimersByTimeAsync(day);
  expect(renew).not.toHaveBeenCalled();
  expect(onError).toHaveBeenCalledWith(new Error("L’expiration de session fournie par l’API est invalide."));
});
