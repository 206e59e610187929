import { json, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { expect, test, vi } from "vitest";
import { authenticatedEspaceFetch, requestPublicJson } from "./apiClient";
import { getModuleAvailability, probeModuleAvailability, subscribeModuleAvailability } from "./moduleAvailability";

const get = { method: "GET" };
const lostConnection = () => Promise.reject(new TypeError("Failed to fetch"));

test("every answer of a module moves its mark, and each change is told once", async () => {
  const listener = vi.fn();
  const unsubscribe = subscribeModuleAvailability(listener);
  const steps: [() => Response | Promise<Response>, string | null][] = [
    [() => refusal(503, "internalError"), "unavailable"],
    [() => new Response("", { status: 502 }), "unavailable"],
    [() => refusal(503, "moduleMaintenance"), "maintenance"],
    [lostConnection, "network"],
    [() => refusal(404, "invalidReference"), null],
    [() => success(1), null],
  ];
  for (const [answer, kind] of steps) {
    stubPlatform(answer);
    await authenticatedEspaceFetch("/api/crm/contacts", 12, get).catch(() => null);
    expect(getModuleAvailability("crm")?.kind ?? null).toBe(kind);
  }
  expect(listener).toHaveBeenCalledTimes(4);
  unsubscribe();
});

test("an abort and a path without /api say nothing about the module", async () => {
  stubPlatform(lostConnection);
  await requestPublicJson("/ventes/offres", get).catch(() => null);
  await requestPublicJson("/api/ventes/offres", { signal: AbortSignal.abort(new Error("Parti")) }).catch(() => null);
  expect(getModuleAvailability("ventes")).toBeNull();
});

test.each<[string, () => Response | Promise<Response>, string | null]>([
  ["available", () => success({ available: true }), null],
  ["not available", () => success({ available: false }), "unavailable"],
  ["in maintenance", () => refusal(503, "moduleMaintenance"), "maintenance"],
  ["broken", () => refusal(500, "internalError"), "unavailable"],
  ["unknown", () => json(404, {}), "unavailable"],
  ["a page", () => new Response("<p>"), "unavailable"],
  ["out of reach", lostConnection, "network"],
])("a probe finds a module %s", async (_name, answer, kind) => {
  stubPlatform(answer);
  expect(await probeModuleAvailability("wifi")).toBe(kind === null);
  expect(getModuleAvailability("wifi")?.kind ?? null).toBe(kind);
});

test("a module without an address of its own is never asked", async () => {
  const requests = stubPlatform(() => success({ available: true }));
  expect(await probeModuleAvailability("marketplaces")).toBe(false);
  expect(requests).toHaveLength(0);
});
