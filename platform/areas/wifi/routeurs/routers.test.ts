/*
 * Drives the routers’ operations and onboardings through the same API client as the application,
 * on a platform started for each test. Time is faked, so a test starts something, moves the clock
 * past the simulated delays and then reads what was stored or announced. The expected values rest
 * on the demo data: its sites, its routers and the one that is offline.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import type { WifiProvisioningInput } from "@/modules/wifi/records/provisioning";
import { isPrintable } from "@/modules/wifi/records/voucher";
import { approveDiscovery, resumeOnboarding } from "@/modules/wifi/routeurs/onboarding/onboardingCommands";
import { wifiApi } from "@/modules/wifi/wifiApi";
import { wifiAlerts, wifiDevices, wifiSales, wifiVouchers } from "../collections";
import { wifiDemo } from "../sites/sites.demo";

const { cafe, coworking } = wifiDemo.sites;
const { salle, etage } = wifiDemo.routers;

/**
 * The platform is started before time is faked. Only the timeouts and the date are replaced, so
 * promises still settle by themselves. The events function reads the recorded calls when it is
 * called, so it also sees those made after the start.
 */
const start = async () => {
  const platform = await startTestPlatform();
  platform.become("hanta", demo.cafe);
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  const sent = vi.spyOn(platform.realtime, "toEspace");
  return { ...platform, own: platform.own(demo.cafe), events: () => sent.mock.calls.map(([, name]) => name) };
};

const existing: WifiProvisioningInput = {
  name: "Cave",
  mode: "preserveExisting",
  routerosMajor: 7,
  bootstrapWan: null,
  wireless: null,
};
const brandNew: WifiProvisioningInput = { ...existing, mode: "configureNew", wireless: { ssid: "Cave publique" } };

const startOnboarding = (input: WifiProvisioningInput) =>
  wifiApi.startRouterProvisioning(cafe, input, crypto.randomUUID());

/**
 * Ten seconds take an onboarding to where it stops by itself. From routerAccess, an existing
 * router reaches discoveryReview after 2500 + 350 = 2850 ms and waits for approval; a new one
 * reaches hotspotConfiguration after 2500 + 9 × 350 = 5650 ms and stops on its error.
 */
const onboard = async (input: WifiProvisioningInput) => {
  const { deviceId } = await startOnboarding(input);
  vi.advanceTimersByTime(10_000);
  return deviceId ?? expect.fail("No router");
};

test("a router runs one operation at a time, and only a synchronisation is announced as one", async () => {
  const { events } = await start();
  await wifiApi.discoverDevice(cafe, salle);
  // Asking again for the discovery that already runs is accepted; only a different operation is
  // refused.
  await wifiApi.discoverDevice(cafe, salle);
  await expect(wifiApi.testDevice(cafe, salle)).rejects.toThrow("wifiDeviceOperationAlreadyRunning");
  // An operation lasts 1000 ms, so this ends it and frees the router for the synchronisation
  // below.
  vi.advanceTimersByTime(1000);
  expect(events()).not.toContain("wifi:deviceSynchronized");

  await wifiApi.synchronizeDevice(cafe, salle);
  vi.advanceTimersByTime(1000);
  expect(events()).toContain("wifi:deviceSynchronized");
  expect(await wifiApi.device(cafe, salle)).toMatchObject({ operation: null, lastError: null });
});

test("an operation fails when its router goes away, and an offline router takes no command", async () => {
  const { events } = await start();
  await wifiApi.testDevice(cafe, salle);
  // The restart takes the router offline while its test still runs. When the test ends a second
  // later, the router isn’t back yet, so the command is settled as failed.
  await wifiApi.restartDevice(cafe, salle);
  expect(events()).toContain("wifi:networkChanged");
  vi.advanceTimersByTime(1000);
  expect(await wifiApi.deviceCommands(cafe, salle)).toMatchObject([{ commandType: "test", status: "failed" }]);
  // The demo data leaves this router offline, which is why both commands are refused.
  for (const send of [wifiApi.synchronizeDevice, wifiApi.restartDevice])
    await expect(send(coworking, etage)).rejects.toThrow("routeros_host_unreachable");
  await expect(wifiApi.deleteDevice(coworking, etage)).rejects.toThrow("désactivez-le d’abord");
  await wifiApi.disableDevice(coworking, etage);
  await wifiApi.deleteDevice(coworking, etage);
});

test("a router out of service leaves no ticket that seems to work and no open alert; deleted, it leaves its sales", async () => {
  const { own } = await start();
  const sales = own(wifiSales).all();
  expect(own(wifiVouchers).where({ deviceId: salle, status: "available" })).not.toEqual([]);
  // The end of this operation is still scheduled when the router is deleted. Moving the clock
  // afterwards checks that the late callback copes with a router that is gone.
  await wifiApi.testDevice(cafe, salle);
  const batch = { planId: wifiDemo.plans.heure, deviceId: salle, name: "Lot", prefix: "L-", quantity: 2, metadata: {} };
  await wifiApi.createVoucherBatch(cafe, batch, crypto.randomUUID());
  // Read before the router is disabled, to show that the available tickets drop to zero while the
  // sold ones still count.
  const soldCount = (await wifiApi.voucherBatches(cafe)).find(({ name }) => name === "Une heure en salle")?.soldCount;
  await wifiApi.disableDevice(cafe, salle);
  const stock = { name: "Une heure en salle", availableCount: 0, soldCount };
  expect(await wifiApi.voucherBatches(cafe)).toContainEqual(expect.objectContaining(stock));
  await wifiApi.deleteDevice(cafe, salle);
  vi.advanceTimersByTime(10_000);

  expect(own(wifiVouchers).where({ deviceId: salle, provisioningStatus: "pending" })).toEqual([]);
  expect(own(wifiVouchers).where({ deviceId: salle }).filter(isPrintable)).toEqual([]);
  expect(own(wifiAlerts).where({ deviceId: salle, status: "open" })).toEqual([]);
  expect(await wifiApi.sales(cafe)).toHaveLength(sales.filter(({ siteId }) => siteId === cafe).length);
  expect(await wifiApi.networks(cafe)).toMatchObject([{ ssid: "Café Terrasse" }]);
  // These reads only have to succeed, although tickets and sessions may still refer to the deleted
  // router.
  await Promise.all([
    wifiApi.dashboard(),
    wifiApi.vouchers(cafe),
    wifiApi.voucherBatches(cafe),
    wifiApi.sessions(cafe, 1, 25),
  ]);
});

test("with two unfinished routers, a resume or an approval reaches only the one that is shown", async () => {
  const { own } = await start();
  const toApprove = await onboard(existing);
  const first = await onboard(brandNew);
  const second = await onboard(brandNew);
  // The two onboardings started later hide this one, so its approval is refused until they are
  // finished or deleted.
  await expect(approveDiscovery(cafe, toApprove)).rejects.toThrow("un autre routeur");

  // Resuming clears the error. Ten stages of 350 ms then remain, 3500 ms in all, so the next ten
  // seconds are enough to connect the router.
  expect(await resumeOnboarding(cafe, first)).toMatchObject({ deviceId: first, lastError: null });
  vi.advanceTimersByTime(10_000);
  expect(await wifiApi.deviceRouterProvisioning(cafe, first)).toMatchObject({ stage: "connected" });
  expect(await wifiApi.deviceNetworks(cafe, first)).toMatchObject([{ ssid: "Cave publique", accessMode: "voucher" }]);
  expect(await wifiApi.currentRouterProvisioning(cafe)).toMatchObject({ deviceId: second, canResume: true });

  // With the first router connected and the second deleted, the one that awaits approval is the
  // only unfinished one left.
  await wifiApi.deleteDevice(cafe, second);
  vi.setSystemTime(Date.now() + 60_000);
  await approveDiscovery(cafe, toApprove);
  vi.advanceTimersByTime(10_000);
  expect(own(wifiDevices).require(toApprove)).toMatchObject({
    lifecycleStatus: "active",
    presence: { status: "online" },
  });
});

test("a router that is disabled during its onboarding stays so", async () => {
  const { own } = await start();
  const deviceId = await onboard(existing);
  await approveDiscovery(cafe, deviceId);
  // The approval lets the onboarding run on. If it still reached "connected", advanceOnboarding
  // would set the router back to "active".
  await wifiApi.disableDevice(cafe, deviceId);
  vi.advanceTimersByTime(10_000);
  expect(own(wifiDevices).require(deviceId).lifecycleStatus).toBe("disabled");
});

// An SSID holds at most 32 bytes. The last name has only 17 characters but takes 34 bytes in
// UTF-8, so a check that counted characters would let it through.
test.each([
  [{ ...existing, routerosMajor: 6 }, "wifiRouterosMajorInvalid"],
  [{ ...brandNew, wireless: null }, "wifiRouterWirelessSettingsInvalid"],
  [{ ...brandNew, wireless: { ssid: "é".repeat(17) } }, "wifiRouterWirelessSettingsInvalid"],
])("the onboarding of %o is refused", async (input, code) => {
  await start();
  await expect(startOnboarding(input)).rejects.toThrow(code);
});

test("a member who only reads doesn’t get a router’s credentials", async () => {
  const { signIn } = await start();
  // The script holds the router’s password, so the route that returns the current onboarding is
  // closed to a member who may only read the sites.
  expect((await startOnboarding(existing)).routerAccessScript).toContain("password=");
  const route = `GET /api/wifi/sites/${cafe}/router-provisioning/current`;
  expect(await signIn("tiana", demo.cafe).call(route)).toBe("403 permissionDenied");
});
