import { stubPlatform } from "@tests/helpers/components/platformStub";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ApiNetworkError, isLostAnswer } from "../../records/apiErrors";
import { espaceClient } from "../espaceClient";
import { getModuleAvailability } from "../moduleAvailability";
import { type ApiRequestInit, create, read } from "../requestInits";

beforeEach(() => {
  vi.useFakeTimers();
  stubPlatform(() => new Promise(() => {}));
});
afterEach(() => vi.useRealTimers());

const send = (init: ApiRequestInit) => {
  const onError = vi.fn();
  espaceClient(1).request("/api/ventes/orders", init).catch(onError);
  return onError;
};

test.each([
  ["a read", read, 60_000, false],
  ["a write", create({}), 60_000, true],
  ["a call with its own limit", { ...read, timeoutMs: 120_000 }, 120_000, false],
])(
  "%s without an answer ends in the network error, and its module stays available",
  async (_case, init, limit, isLost) => {
    const onError = send(init);
    await vi.advanceTimersByTimeAsync(limit - 1);
    expect(onError).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(onError).toHaveBeenCalledWith(expect.any(ApiNetworkError));
    expect(isLostAnswer(onError.mock.lastCall?.[0])).toBe(isLost);
    expect(getModuleAvailability("ventes")).toBeNull();
  },
);

test.each([
  ["an upload", create(new FormData())],
  ["a call that asks for none", { ...create({}), timeoutMs: null }],
])("%s has no limit", async (_case, init) => {
  const onError = send(init);
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(onError).not.toHaveBeenCalled();
});
