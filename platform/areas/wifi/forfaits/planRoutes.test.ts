/*
 * Drives the plan routes as a signed-in member of the demo workspace: first the life of a plan,
 * then the limits that a router holds for it. The expected ids and positions rely on the demo
 * data, such as 6 being the next free plan id.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";

/**
 * Valid as it stands: a price of 0 is accepted, and the blank description is answered as null.
 */
const plan = {
  name: "Libre",
  code: "LIBRE",
  description: " ",
  price: 0,
  maxDevices: 2,
  activationMode: "manual",
  active: true,
};

test("a plan has a code of its own, for good, and its changes are kept in the audit", async () => {
  const hanta = (await startTestPlatform()).signIn("hanta", demo.cafe);
  expect(await hanta.call("POST /api/wifi/plans", plan)).toMatchObject({
    planId: 6,
    description: null,
    currency: "MGA",
  });
  // The first fault differs from the stored `LIBRE` only in case; the others carry a free code, so
  // that only the price or the number of devices can be refused.
  for (const fault of [
    { code: "libre" },
    { code: "A", price: "" },
    { code: "A", price: -1 },
    { code: "A", maxDevices: 1.5 },
  ])
    expect(await hanta.call("POST /api/wifi/plans", { ...plan, ...fault })).toBe("400 invalidPayload");
  expect(await hanta.call("PATCH /api/wifi/plans/6", { ...plan, code: "AUTRE" })).toBe("400 invalidPayload");
  expect(await hanta.call("PATCH /api/wifi/plans/6", { ...plan, price: 500 })).toMatchObject({ price: 500 });
  // Newest first. The refused attempts above have left no entry.
  expect(await hanta.call("GET /espaces/audit?module=wifi")).toMatchObject([
    { action: "Plan Wi-Fi modifié", entityId: "6" },
    { action: "Plan Wi-Fi ajouté", entityId: "6" },
  ]);
});

test("limits belong to one router, which must answer; another one is offered the same, also once the first is gone", async () => {
  const hanta = (await startTestPlatform()).signIn("hanta", demo.cafe);
  const path = (siteId: number, deviceId: number) =>
    `/api/wifi/sites/${siteId}/devices/${deviceId}/plan-configurations`;
  const limits = {
    planId: 4,
    validitySeconds: 90,
    usageLimitSeconds: null,
    dataLimitBytes: null,
    uploadRateBps: null,
    downloadRateBps: null,
    maxConcurrentSessions: 1,
  };
  expect(await hanta.call(`PATCH ${path(1, 1)}`, limits)).toMatchObject({ ...limits, configured: true });
  expect(await hanta.call(`GET ${path(1, 1)}`)).toHaveProperty("plans.3.validitySeconds", 90);
  // Removing the router leaves its limits stored, and the next line depends on that: router 2 is
  // offered them, with `configured` false because it holds none itself.
  await hanta.call("DELETE /api/wifi/sites/1/devices/1");
  expect((await hanta.call(`GET ${path(1, 2)}`)).plans[3]).toMatchObject({ ...limits, configured: false });
  expect(await hanta.call(`PATCH ${path(2, 3)}`, limits)).toBe("409 invalidState");
});
