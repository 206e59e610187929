/*
 * Makes up router and client telemetry from stored devices and sessions. The figures computed here
 * draw nothing at random: they follow from the record, the client count and the time, so an event
 * and a snapshot of nearly the same moment agree. Their movement comes from one sine that repeats
 * about every 31 seconds.
 */
import type { Own } from "@platform/core/own";
import type { WifiLiveClient, WifiRouterTelemetry } from "@/modules/wifi/records/events";
import { type StoredDevice, type StoredSession, wifiNetworks, wifiPlans, wifiVouchers } from "../collections";
import { secondsBetween, toSession } from "./sessions";

// Simulated: what a router measures of itself and of its clients.

const mebibyte = 1024 * 1024;

/** A slow swing from -1 to 1, with another phase for each id. */
const swing = (at: string, id: number) => Math.sin(Date.parse(at) / 5000 + id);

/**
 * With four clients, the load moves between 15 and 27 percent and free memory between 629 and 639
 * MiB.
 */
export const readRouter = (
  { deviceId, bootedAt }: StoredDevice,
  clientCount: number,
  observedAt: string,
): WifiRouterTelemetry => ({
  deviceId,
  observedAt,
  cpuLoadPercent: Math.round(9 + 3 * clientCount + 6 * swing(observedAt, deviceId)),
  totalMemoryBytes: 1024 * mebibyte,
  freeMemoryBytes: Math.round((690 - 14 * clientCount + 5 * swing(observedAt, deviceId)) * mebibyte),
  totalStorageBytes: 128 * mebibyte,
  freeStorageBytes: 83 * mebibyte,
  uptimeSeconds: secondsBetween(bootedAt, observedAt),
});

export const readClient = (own: Own, session: StoredSession, at: string): WifiLiveClient => {
  // Taken out here so that the spread below doesn’t carry them into the reading.
  const { sessionId, status, ...measured } = toSession(session, at);
  const voucher = own(wifiVouchers).get(session.voucherId);
  const networks = own(wifiNetworks).where({ deviceId: session.deviceId, enabled: true });
  // A network with an access mode comes first, then any enabled one; with neither, the interface
  // and SSID are null.
  const network = networks.find(({ accessMode }) => accessMode !== "none") ?? networks[0];
  // From 0.4 to 1.6 times the session’s rates. As connectVisitor keeps those to half the ticket’s
  // limit, a peak reaches 80% of it.
  const load = 1 + 0.6 * swing(at, sessionId);
  const [upload, download] = [Math.round(session.uploadBps * load), Math.round(session.downloadBps * load)];
  return {
    ...measured,
    providerSessionId: `*${sessionId.toString(16).toUpperCase()}`,
    username: voucher?.username ?? "invite",
    voucherId: session.voucherId,
    planName: own(wifiPlans).get(voucher?.planId)?.name ?? null,
    hotspotHostname: null,
    dhcpHostname: session.clientHostname,
    uploadBitsPerSecond: upload,
    downloadBitsPerSecond: download,
    wifiInterfaceName: network?.providerInterfaceName ?? null,
    wifiSsid: network?.ssid ?? null,
    wifiTxBitsPerSecond: download,
    wifiRxBitsPerSecond: upload,
    wifiTxRate: "144Mbps",
    wifiRxRate: "130Mbps",
    signalDbm: Math.round(-48 - ((sessionId * 7) % 24) + 2 * swing(at, sessionId)),
  };
};
