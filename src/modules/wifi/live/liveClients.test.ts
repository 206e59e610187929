/*
 * Plays router observations in a chosen order of arrival and compares the clients that remain
 * listed. Each step turns one map of routers into the next, beginning with `noRouters`, and the
 * steps all concern router 1. The place of a step in the array is when it arrives, and its number
 * of seconds is when it was observed, so the two can be set against each other.
 */
import { expect, test } from "vitest";
import {
  type LiveRouters,
  listClients,
  noRouters,
  sessionSecondsAt,
  withClientEvent,
  withPresence,
  withSnapshot,
} from "./liveClients";

type Step = (routers: LiveRouters) => LiveRouters;

/**
 * `Date.UTC` carries over, so seconds may leave the minute: 60 is 10:01:00 and -120 is 09:58:00.
 */
const msAt = (second: number) => Date.UTC(2026, 0, 5, 10, 0, second);
/**
 * `NaN` makes an invalid date, for which `toJSON` gives null where `toISOString` would throw. The
 * fallback text then reaches the code under test as a time that can't be parsed.
 */
const seenAt = (second: number) => ({
  espaceId: 1,
  siteId: 1,
  deviceId: 1,
  deviceName: "Salle",
  observedAt: new Date(msAt(second)).toJSON() ?? "illisible",
});
const play = (...steps: Step[]) => listClients(steps.reduce((routers, step) => step(routers), noRouters));

const clientEvent =
  (type: string) =>
  (second: number, clientMac: string): Step =>
  (routers) =>
    withClientEvent(routers, {
      ...seenAt(second),
      type,
      clientMac,
      username: null,
      voucherId: null,
      planName: null,
      clientIp: null,
      interfaceName: null,
    });
const [arrives, leaves] = [clientEvent("connected"), clientEvent("disconnected")];

/** Each client has been there for 120 s. */
const snapshot =
  (second: number, ...macs: string[]): Step =>
  (routers) => {
    // This inner `play` starts from `noRouters` and only borrows full client records from arrivals
    // at -120. `startedAt` therefore stays at -120 whatever `second` is, while `withSnapshot`
    // overwrites `observedAt` with the snapshot's own time.
    const clients = play(...macs.map((mac) => arrives(-120, mac))).map((client) => ({
      ...client,
      sessionSeconds: 120,
    }));
    return withSnapshot(routers, { ...seenAt(second), clients });
  };
const offline =
  (second: number): Step =>
  (routers) =>
    withPresence(routers, {
      deviceId: 1,
      previousStatus: "online",
      presence: { status: "offline", observedAt: seenAt(second).observedAt },
    });

// The expected string joins the MACs in list order. In the "BA" case, A started at -120 and B at
// 3; the arrival of A at 4 updates the known client without touching its `startedAt`, so B stays
// first. For the offline router, 30 is before the outage at 60, and an arrival at exactly 60 is
// refused too, because an observation has to be strictly later.
test.each<[string, Step[], string]>([
  ["an older or equal snapshot changes nothing", [snapshot(10, "A"), snapshot(5, "B"), snapshot(10, "C")], "A"],
  ["a time that can’t be read is ignored", [snapshot(10, "A"), snapshot(Number.NaN, "B")], "A"],
  ["a snapshot older than a departure doesn’t bring the client back", [leaves(7, "A"), snapshot(5, "A", "B")], "B"],
  ["a newer one does", [leaves(7, "A"), snapshot(5, "A"), snapshot(8, "A")], "A"],
  ["a departure older than the snapshot is ignored", [snapshot(10, "A"), leaves(7, "A")], "A"],
  ["an arrival older than the departure is ignored", [leaves(7, "A"), arrives(6, "A")], ""],
  ["the newest session comes first, and nobody twice", [snapshot(0, "A"), arrives(3, "B"), arrives(4, "A")], "BA"],
  [
    "late reports don’t refill an offline router",
    [snapshot(0, "A"), offline(60), snapshot(30, "A"), arrives(60, "B")],
    "",
  ],
  ["a router that is back is listed again", [offline(60), snapshot(61, "A"), offline(59)], "A"],
  ["a late outage leaves a newer snapshot", [snapshot(61, "A"), offline(60)], "A"],
])("%s", (_name, steps, macs) =>
  expect(
    play(...steps)
      .map(({ clientMac }) => clientMac)
      .join(""),
  ).toBe(macs),
);

test("a duration keeps growing when others come and go, and never runs backwards", () => {
  const clients = play(snapshot(0, "A", "C"), leaves(20, "C"), arrives(30, "B"));
  // B, the newest, comes first and was measured at 30, hence 0. A had 120 s at second 0, and 30 s
  // more make 150, although B and C moved the router's `listedAt` since.
  expect(clients.map((client) => sessionSecondsAt(client, msAt(30)))).toEqual([0, 150]);
  // A clock behind the measurement adds nothing, so the measured durations stand.
  expect(clients.map((client) => sessionSecondsAt(client, msAt(-5)))).toEqual([0, 120]);
});
