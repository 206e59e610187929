/*
 * Describes what the live WiFi events carry and maps event names to their payloads, so that a
 * handler can be typed from the name it listens to. Client events share one base that says which
 * router saw something and when, then add either a full list of clients or a single arrival or
 * departure. Presence and router load travel in payloads of their own, tied to a router by
 * `deviceId`. These are types only: nothing here checks a payload at run time.
 */
import type { WifiDeviceOperation, WifiDevicePresence, WifiPresenceStatus } from "./device";

export type WifiLiveClient = {
  providerSessionId: string;
  username: string | null;
  voucherId: number | null;
  planName: string | null;
  clientMac: string;
  clientIp: string | null;
  /**
   * Each of the three hostname fields can be null independently, so a display name needs a
   * fallback for when none is present.
   */
  clientHostname: string | null;
  hotspotHostname: string | null;
  dhcpHostname: string | null;
  startedAt: string;
  /** At the time of the snapshot. */
  sessionSeconds: number;
  inputBytes: number;
  outputBytes: number;
  uploadBitsPerSecond: number | null;
  downloadBitsPerSecond: number | null;
  wifiInterfaceName: string | null;
  wifiSsid: string | null;
  wifiTxBitsPerSecond: number | null;
  wifiRxBitsPerSecond: number | null;
  /**
   * Unlike `wifiTxBitsPerSecond`, the two rates here may be text, so they can't go into arithmetic
   * without a check.
   */
  wifiTxRate: string | number | null;
  wifiRxRate: string | number | null;
  signalDbm: number | null;
};

/** Which router saw something, and when. */
export type WifiObservation = {
  espaceId: number;
  siteId: number;
  deviceId: number;
  deviceName: string;
  observedAt: string;
};

/**
 * Router and time are given once for the whole list, so every client in it shares the same
 * `observedAt`.
 */
export type WifiClientTelemetry = WifiObservation & { clients: WifiLiveClient[] };

/**
 * The client fields are picked from `WifiLiveClient` to keep both types in step. Among them only
 * `clientMac` can't be null, which makes it the one to identify the client by.
 */
export type WifiClientLifecycle = WifiObservation &
  Pick<WifiLiveClient, "clientMac" | "username" | "voucherId" | "planName" | "clientIp"> & {
    /** `connected`; any other word is a departure. */
    type: string;
    interfaceName: string | null;
  };

/**
 * Holds both ends of a transition: `previousStatus` "online" with `presence.status` "offline" is a
 * router that has just dropped.
 */
export type WifiPresenceChange = { deviceId: number; presence: WifiDevicePresence; previousStatus: WifiPresenceStatus };

export type WifiRouterTelemetry = {
  deviceId: number;
  observedAt: string;
  cpuLoadPercent: number;
  /**
   * Memory and storage come as free and total, so usage has to be derived: 64 free out of 256 is
   * (256 − 64) / 256, or 75% used. A total of 0 must be handled before dividing.
   */
  freeMemoryBytes: number;
  totalMemoryBytes: number;
  freeStorageBytes: number;
  totalStorageBytes: number;
  uptimeSeconds: number;
};

/** The events whose payload is read. The others only say that something is to be loaded again. */
export type WifiEventPayloads = {
  "wifi:clientLifecycle": WifiClientLifecycle;
  "wifi:clientTelemetry": WifiClientTelemetry;
  "wifi:deviceOperation": WifiDeviceOperation & { deviceId: number };
  "wifi:devicePresence": WifiPresenceChange;
  "wifi:deviceProvisioning": { deviceId: number };
  "wifi:routerTelemetry": WifiRouterTelemetry;
  "wifi:station:changed": { siteId: number };
  "wifi:station:result": { commandId: string; applied: boolean };
  "wifi:station:sessionChanged": { siteId: number };
  "wifi:station:tariffsChanged": { siteId: number };
};
