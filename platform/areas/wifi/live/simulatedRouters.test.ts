/*
 * Checks the simulation from three sides: what a socket hears once it enters a workspace, whether
 * the client’s reducers rebuild the server’s open sessions from events alone, and how a ticket’s
 * limits end a session. The last two call playTurn or connectVisitor with times of their own, so
 * minutes of simulated life pass without waiting.
 */
import { demo } from "@platform/core/demo";
import { inMinutes, now } from "@platform/core/time";
import { nextEvent, startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import { listClients, noRouters, withClientEvent, withPresence, withSnapshot } from "@/modules/wifi/live/liveClients";
import type { WifiPlanLimits } from "@/modules/wifi/records/plan";
import { wifiAlerts, wifiPlans, wifiVouchers } from "../collections";
import { saveLimits } from "../forfaits/plans";
import { addDevice } from "../routeurs/devices";
import { wifiDemo } from "../sites/sites.demo";
import { openSessions, secondsAfter, toSession } from "./sessions";
import { playTurn } from "./simulatedRouters";
import { connectVisitor } from "./simulatedVisitors";

test("somebody who opens the workspace hears its routers", async () => {
  const { signIn, realtime } = await startTestPlatform();
  const socket = await signIn("hanta", demo.cafe).connect();
  // Being connected isn’t enough: the workspace is watched only once the socket has entered it,
  // and the timer skips it until then.
  expect(realtime.isWatched(demo.cafe)).toBe(false);
  await socket.emitWithAck("espace:change", { espaceId: demo.cafe });
  const [clients, router] = await Promise.all(
    ["wifi:clientTelemetry", "wifi:routerTelemetry"].map((name) => nextEvent(socket, name)),
  );
  expect(clients).toMatchObject({ deviceName: "Routeur de la salle", clients: { length: 3 } });
  expect(router).toMatchObject({ deviceId: wifiDemo.routers.salle });
});

test("through arrivals, departures and an outage, the live list stays that of the open sessions", async () => {
  const { store, realtime, own: ownOf } = await startTestPlatform();
  const own = ownOf(demo.cafe);
  const reducers = {
    "wifi:clientTelemetry": withSnapshot,
    "wifi:clientLifecycle": withClientEvent,
    "wifi:devicePresence": withPresence,
  };
  let routers = noRouters;
  // Nothing goes out to sockets here. Each event passes through the reducer of its name, and one
  // without a reducer leaves the state as it was.
  const sent = vi.spyOn(realtime, "toEspace").mockImplementation((_espaceId, name, payload) => {
    routers = Reflect.get(reducers, name)?.(routers, payload) ?? routers;
  });
  const hasAlert = () => Boolean(own(wifiAlerts).find({ deviceId: wifiDemo.routers.terrasse, status: "open" }));

  const start = now();
  const turnsWithAlert: number[] = [];
  // 170 turns of 2 seconds make 340 simulated seconds, enough for the outage of turn 150 and the
  // return that follows it.
  for (let number = 1; number <= 170; number++) {
    const at = secondsAfter(start, 2 * number);
    playTurn({ store, realtime, own }, { number, at, since: secondsAfter(at, -2) });
    const live = listClients(routers).map(({ clientMac, clientHostname }) => `${clientMac} ${clientHostname}`);
    const open = openSessions(own, {}, at).map(({ clientMac, clientHostname }) => `${clientMac} ${clientHostname}`);
    // Compared after every turn, so one missed or ignored event fails at the turn where it
    // happens. Both lists are sorted because their order isn’t what is tested.
    expect(live.sort()).toEqual(open.sort());
    if (hasAlert()) turnsWithAlert.push(number);
  }
  // The outage starts at turn 150 and lasts 20 seconds, which is ten turns: the router is back at
  // turn 160, so 159 is the last turn with an alert.
  expect([turnsWithAlert[0], turnsWithAlert.at(-1)]).toEqual([150, 159]);
  expect(sent.mock.calls.map(([, name]) => name)).toEqual(
    expect.arrayContaining(["wifi:clientLifecycle", "wifi:sessionEnded"]),
  );
});

// Each limit is chosen to run out after 600 seconds. For the quota, both rates are halved to
// 20,000 bit/s, and 3,000,000 bytes × 8 / 40,000 gives 600.
test.each<[Partial<WifiPlanLimits>, string]>([
  [{ validitySeconds: 600 }, "expired"],
  [{ usageLimitSeconds: 600 }, "timeout"],
  [{ dataLimitBytes: 3e6, uploadRateBps: 40_000, downloadRateBps: 40_000 }, "quotaReached"],
])("a ticket limited to %o ends its session as %s, and serves no more", async (limits, status) => {
  const own = (await startTestPlatform()).own(demo.cafe);
  // A router of its own, so that the ticket added below is the only one a visitor can find on it.
  const router = addDevice(own, { siteId: wifiDemo.sites.cafe, name: "Essai" });
  const { siteId, deviceId } = router;
  const planId = wifiDemo.plans.heure;
  // Even with manual activation, the first connection must start the ticket.
  own(wifiPlans).change(planId, { activationMode: "manual" });
  const unlimited = {
    validitySeconds: null,
    usageLimitSeconds: null,
    dataLimitBytes: null,
    uploadRateBps: null,
    downloadRateBps: null,
  };
  saveLimits(own, deviceId, { planId, maxConcurrentSessions: 1, ...unlimited, ...limits });
  const { voucherId } = own(wifiVouchers).add({
    siteId,
    deviceId,
    planId,
    batchId: 1,
    publicCode: "A",
    username: "a",
    wifiPassword: "",
    connectionMethod: "ppsk",
    status: "sold",
    provisioningStatus: "succeeded",
    soldAt: inMinutes(-5),
    activatedAt: null,
    expiresAt: null,
  });

  const start = now();
  // The stay of 3600 seconds is longer than the limit under test, so it is the limit that sets the
  // end.
  const { session } = connectVisitor(own, router, start, 3600) ?? expect.fail("Nobody connected");
  expect(session.voucherId).toBe(voucherId);
  expect(own(wifiVouchers).require(voucherId).activatedAt).toBe(start);
  expect(toSession(session, secondsAfter(start, 60))).toMatchObject({ status: "active", sessionSeconds: 60 });
  expect(toSession(session, inMinutes(90))).toMatchObject({ status, sessionSeconds: 600 });
  // With the ticket used up, a visitor still connects, but without a voucher.
  expect(connectVisitor(own, router, inMinutes(90), 60)?.session.voucherId).toBeNull();
});
