import type { WifiClientLifecycle, WifiClientTelemetry, WifiLiveClient, WifiPresenceChange } from "../records/events";

/** A client with its router. `observedAt` is when its own `sessionSeconds` was measured. */
export type ObservedClient = WifiLiveClient & { deviceId: number; deviceName: string; observedAt: string };

/** The last arrival or departure of a client. */
type Mark = { time: number; isConnected: boolean };

type RouterState = {
  clients: ObservedClient[];
  /** When the list last changed: only for ordering events. */
  listedAt: number;
  offlineAt: number;
  marks: ReadonlyMap<string, Mark>;
};

/** By `deviceId`. Events may arrive out of order: their observation times decide. */
export type LiveRouters = ReadonlyMap<number, RouterState>;

export const noRouters: LiveRouters = new Map();

const unseenRouter: RouterState = { clients: [], listedAt: -Infinity, offlineAt: -Infinity, marks: new Map() };

/** Applies an observation, unless its time is unreadable, the router has gone offline since, or `change` gives null. */
const observe = (
  routers: LiveRouters,
  { deviceId, observedAt }: { deviceId: number; observedAt: string | null },
  change: (router: RouterState, time: number) => Partial<RouterState> | null,
): LiveRouters => {
  const router = routers.get(deviceId) ?? unseenRouter;
  const time = Date.parse(observedAt ?? "");
  const changes = time > router.offlineAt && change(router, time);
  return changes ? new Map(routers).set(deviceId, { ...router, ...changes }) : routers;
};

export const withSnapshot = (routers: LiveRouters, snapshot: WifiClientTelemetry) =>
  observe(routers, snapshot, (router, time) => {
    if (router.listedAt >= time) return null;
    const { deviceId, deviceName, observedAt } = snapshot;
    // An older mark has nothing left to decide: the events before this snapshot are now ignored.
    const marks = new Map([...router.marks].filter(([, mark]) => mark.time >= time));
    const clients = snapshot.clients
      .filter(({ clientMac }) => marks.get(clientMac)?.isConnected ?? true)
      .map((client) => ({ ...client, deviceId, deviceName, observedAt }));
    return { clients, marks, listedAt: time };
  });

export const withClientEvent = (routers: LiveRouters, event: WifiClientLifecycle) =>
  observe(routers, event, (router, time) => {
    const { clientMac, username, voucherId, planName, clientIp, interfaceName } = event;
    if (router.listedAt > time || (router.marks.get(clientMac)?.time ?? -Infinity) >= time) return null;
    const isConnected = event.type === "connected";
    const marks = new Map(router.marks).set(clientMac, { time, isConnected });
    const known = router.clients.find((client) => client.clientMac === clientMac);
    if (!isConnected)
      return known
        ? { marks, listedAt: time, clients: router.clients.filter((client) => client.clientMac !== clientMac) }
        : { marks };

    const arrived = {
      ...(known ?? newClient(event)),
      username,
      voucherId,
      planName,
      clientIp,
      wifiInterfaceName: interfaceName,
    };
    const clients = known
      ? router.clients.map((client) => (client === known ? arrived : client))
      : [...router.clients, arrived];
    return { marks, listedAt: time, clients };
  });

/** An offline router has no live clients. */
export const withPresence = (
  routers: LiveRouters,
  { deviceId, presence: { status, observedAt } }: WifiPresenceChange,
) =>
  observe(routers, { deviceId, observedAt }, (router, time) =>
    status !== "offline" || router.listedAt > time ? null : { ...unseenRouter, offlineAt: time },
  );

/** A client that no snapshot has measured yet. */
const newClient = ({ deviceId, deviceName, observedAt, username, clientMac }: WifiClientLifecycle) => ({
  deviceId,
  deviceName,
  observedAt,
  providerSessionId: `event:${username ?? "anonymous"}:${clientMac}`,
  clientMac,
  clientHostname: null,
  hotspotHostname: null,
  dhcpHostname: null,
  startedAt: observedAt,
  sessionSeconds: 0,
  inputBytes: 0,
  outputBytes: 0,
  uploadBitsPerSecond: null,
  downloadBitsPerSecond: null,
  wifiSsid: null,
  wifiTxBitsPerSecond: null,
  wifiRxBitsPerSecond: null,
  wifiTxRate: null,
  wifiRxRate: null,
  signalDbm: null,
});

/** The clients of all routers, the newest session first. */
export const listClients = (routers: LiveRouters) =>
  [...routers.values()]
    .flatMap(({ clients }) => clients)
    .sort((one, other) => Date.parse(other.startedAt) - Date.parse(one.startedAt) || 0);

export const sessionSecondsAt = ({ sessionSeconds, observedAt }: ObservedClient, clockMs: number) =>
  sessionSeconds + Math.max(0, Math.floor((clockMs - Date.parse(observedAt)) / 1000) || 0);
