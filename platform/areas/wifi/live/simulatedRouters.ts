/*
 * Plays the life of the routers, one turn every two seconds for each watched workspace. A turn
 * takes each active device in one of three ways: it waits out an outage, starts one, or moves its
 * clients and then reports. Departures and arrivals are written to the store before the snapshot
 * is read from it, so the snapshot already contains what the lifecycle events announced. The only
 * state kept between turns is the last turn of each workspace, in memory.
 */
import { randomInt } from "node:crypto";
import type { Area } from "@platform/core/area";
import { isModuleActive } from "@platform/core/modules";
import { ownedBy } from "@platform/core/own";
import { now } from "@platform/core/time";
import { isDeviceOnline } from "@/modules/wifi/records/device";
import type { WifiObservation } from "@/modules/wifi/records/events";
import { type StoredDevice, type StoredSession, wifiDevices, wifiSites } from "../collections";
import { announce, type WifiContext } from "../wifiContext";
import { setPresence } from "./presence";
import { endSession, openSessions, secondsAfter } from "./sessions";
import { readClient, readRouter } from "./simulatedReadings";
import { connectVisitor } from "./simulatedVisitors";

// Simulated: the routers in service, which report, and whose clients come and go. No real device is reached.

const turnSeconds = 2;
/**
 * A device has its moving turn every 16 seconds.
 */
const turnsBetweenVisitors = 8;
/**
 * Five minutes of turns, counted from when the workspace came to be watched.
 */
const turnsBetweenOutages = 150;
const outageSeconds = 20;
/**
 * The upper bound of randomInt is excluded, so the draw is 2 to 5. Two clients never trigger a
 * departure, three do so one time in four, and six always do.
 */
const usualClients = { least: 2, most: 6 };

/** The number of a turn since the workspace was opened, its time, and that of the turn before. */
export type Turn = { number: number; at: string; since: string };

/** Runs only for the workspaces that somebody has open. Sessions end by the clock, so the others stay true. */
export const simulatedRouters: Area = ({ onStart, onClose }) => {
  let timer: NodeJS.Timeout | undefined;
  // Replaced whole at each tick by the watched workspaces, so one that nobody watches any more is
  // forgotten and starts again at turn 1.
  let lastTurns = new Map<number, Turn>();

  onStart(({ store, realtime }) => {
    timer = setInterval(() => {
      const at = now();
      const espaceIds = new Set(
        store
          .acrossEspaces(wifiDevices)
          .all()
          .map(({ espaceId }) => espaceId),
      );
      lastTurns = new Map(
        [...espaceIds].filter(realtime.isWatched).map((espaceId) => {
          const last = lastTurns.get(espaceId);
          // On a first turn since equals at: the interval is empty, and sessions that ended while
          // nobody watched aren’t announced as departures.
          return [espaceId, { number: (last?.number ?? 0) + 1, at, since: last?.at ?? at }];
        }),
      );
      for (const [espaceId, turn] of lastTurns)
        try {
          // One transaction for each workspace, with its own catch: an error in one is logged and
          // the others still play their turn.
          store.transaction(() => playTurn({ store, realtime, own: ownedBy(store, espaceId) }, turn));
        } catch (error) {
          console.error(`Simulated routers of workspace ${espaceId}`, error);
        }
    }, turnSeconds * 1000);
  });
  onClose(() => clearInterval(timer));
};

/**
 * An offline device neither moves clients nor reports until its backAt has come; without a backAt
 * it stays offline here. A device with an operation under way is spared the outage.
 */
export const playTurn = (context: WifiContext, turn: Turn) => {
  const { own } = context;
  if (!isModuleActive(own, "wifi")) return;
  for (const device of own(wifiDevices).where({ lifecycleStatus: "active" })) {
    const { deviceId, backAt, isUnstable, operation } = device;
    if (!isDeviceOnline(device)) {
      if (backAt && backAt <= turn.at) setPresence(context, deviceId, "online", turn.at);
    } else if (isUnstable && !operation && turn.number % turnsBetweenOutages === 0) {
      setPresence(context, deviceId, "offline", turn.at);
      // A turn 150 sets a return 20 seconds later, which turn 160 reaches.
      own(wifiDevices).change(deviceId, { backAt: secondsAfter(turn.at, outageSeconds) });
    } else {
      // Must come before the report, which reads the open sessions again.
      moveClients(context, device, turn);
      report(context, device, turn.at);
    }
  }
};

/** Fills an empty room one visitor a turn; from then on somebody arrives or leaves now and then. */
const moveClients = (context: WifiContext, device: StoredDevice, { number, at, since }: Turn) => {
  const { own } = context;
  const { deviceId, siteId } = device;
  const present = openSessions(own, { deviceId }, at);
  // Three turns of offset for each id keep neighbouring routers from moving together: device 1
  // moves at turns 5, 13 and 21, device 2 at turns 2, 10 and 18.
  const isMoving = (number + 3 * deviceId) % turnsBetweenVisitors === 0;
  const [longestThere] = present;
  // The fuller the room, the likelier a departure.
  const leaves = isMoving && present.length > randomInt(usualClients.least, usualClients.most);
  // Sessions that reached their end by the clock since the turn before, one ending exactly now
  // included.
  const departed = openSessions(own, { deviceId }, since).filter(({ endsAt }) => endsAt <= at);
  if (leaves && longestThere) departed.push(endSession(own, longestThere, at));
  for (const session of departed) announceClient(context, device, session, "disconnected", at);
  if (departed.length > 0) announce(context, "wifi:sessionEnded");

  // A moving turn brings either a departure or an arrival, not both. On the other turns visitors
  // come only while fewer than two are present.
  const arrives = isMoving ? !leaves : present.length < usualClients.least;
  // A site that isn’t active receives nobody new, but the departures above have already been
  // announced.
  if (!arrives || own(wifiSites).require(siteId).status !== "active") return;
  // A stay of 10 to 69 whole minutes, which the ticket’s limits may shorten.
  const arrival = connectVisitor(own, device, at, randomInt(10, 70) * 60);
  if (arrival) announceClient(context, device, arrival.session, "connected", at);
  if (arrival?.activatesTicket) announce(context, "wifi:voucherActivated");
};

const observation = ({ espaceId, siteId, deviceId, name }: StoredDevice, observedAt: string): WifiObservation => ({
  espaceId,
  siteId,
  deviceId,
  deviceName: name,
  observedAt,
});

const announceClient = (
  context: WifiContext,
  device: StoredDevice,
  session: StoredSession,
  type: string,
  at: string,
) => {
  // Read in the same way as the snapshot’s clients, so that both describe a client with the same
  // values.
  const { clientMac, username, voucherId, planName, clientIp, wifiInterfaceName } = readClient(
    context.own,
    session,
    at,
  );
  const client = { clientMac, username, voucherId, planName, clientIp, interfaceName: wifiInterfaceName };
  // Just before the turn’s snapshot, which would be ignored if it were no newer.
  const observedAt = secondsAfter(at, -0.001);
  announce(context, "wifi:clientLifecycle", { ...observation(device, observedAt), ...client, type });
};

const report = (context: WifiContext, device: StoredDevice, at: string) => {
  const { own } = context;
  // One list serves both messages, so the router’s load matches the clients shown.
  const clients = openSessions(own, { deviceId: device.deviceId }, at).map((session) => readClient(own, session, at));
  announce(context, "wifi:clientTelemetry", { ...observation(device, at), clients });
  announce(context, "wifi:routerTelemetry", readRouter(device, clients.length, at));
};
