import { collection } from "@platform/core/store";
import type { WifiAlert } from "@/modules/wifi/records/alert";
import type { WifiCommand, WifiDevice } from "@/modules/wifi/records/device";
import type { WifiNetwork } from "@/modules/wifi/records/network";
import type { WifiPlan, WifiPlanLimitsInput } from "@/modules/wifi/records/plan";
import type { WifiPortal } from "@/modules/wifi/records/portal";
import type { WifiRouterProvisioning } from "@/modules/wifi/records/provisioning";
import type { WifiSale } from "@/modules/wifi/records/sale";
import type { WifiSessionStatus } from "@/modules/wifi/records/session";
import type { WifiSiteInput } from "@/modules/wifi/records/site";
import type { WifiStation, WifiWindowsSession } from "@/modules/wifi/records/station";
import type { WifiVoucher, WifiVoucherBatchInput } from "@/modules/wifi/records/voucher";
import type { WireguardPeerInput } from "@/modules/wifi/records/wireguard";
import type { Stage } from "./routeurs/onboarding/stages";

type OfEspace = { espaceId: number };
type OfSite = OfEspace & { siteId: number };
type OfDevice = OfSite & { deviceId: number };

export type StoredSite = WifiSiteInput & OfSite;
export const wifiSites = collection<StoredSite>()("wifiSites", "siteId");

/** Its price is in the workspace’s currency. */
export type StoredPlan = Omit<WifiPlan, "currency"> & OfEspace;
export const wifiPlans = collection<StoredPlan>()("wifiPlans", "planId");

export type StoredDevice = WifiDevice &
  OfSite & {
    /** Whether each of its tickets can have a Wi-Fi key of its own. */
    supportsPpsk: boolean;
    /** When it last came online. */
    bootedAt: string;
    /** Simulated: its link drops now and then. */
    isUnstable: boolean;
    /** Simulated: when an outage ends by itself. */
    backAt: string | null;
  };
export const wifiDevices = collection<StoredDevice>()("wifiDevices", "deviceId");

export type StoredPlanLimits = WifiPlanLimitsInput & OfEspace & { limitsId: number; deviceId: number };
export const wifiPlanLimits = collection<StoredPlanLimits>()("wifiPlanLimits", "limitsId");

export type StoredProvisioning = OfDevice &
  Pick<WifiRouterProvisioning, "mode" | "lastError"> & {
    provisioningId: number;
    stage: Stage;
    ssid: string | null;
    connectedAt: string | null;
  };
export const wifiProvisionings = collection<StoredProvisioning>()("wifiProvisionings", "provisioningId");

export type StoredCommand = WifiCommand & OfDevice;
export const wifiCommands = collection<StoredCommand>()("wifiCommands", "commandId");

/** An observed network has an id too, which is answered once it is managed. */
export type StoredNetwork = Omit<WifiNetwork, "networkId" | "deviceName"> &
  OfSite & { networkId: number; portalId: number | null };
export const wifiNetworks = collection<StoredNetwork>()("wifiNetworks", "networkId");

export type StoredBatch = WifiVoucherBatchInput & OfSite & { batchId: number; generatedAt: string };
export const wifiBatches = collection<StoredBatch>()("wifiBatches", "batchId");

/** Once sold it stays `sold` while its router is in service: its use shows in `activatedAt` and `expiresAt`. */
export type StoredVoucher = WifiVoucher & OfSite & { wifiPassword: string; soldAt: string | null };
export const wifiVouchers = collection<StoredVoucher>()("wifiVouchers", "voucherId");

export type StoredSale = WifiSale & OfSite & { soldAt: string };
export const wifiSales = collection<StoredSale>()("wifiSales", "saleId");

/** Its length, traffic and status follow from the clock: read it with `toSession`. */
export type StoredSession = OfDevice & {
  sessionId: number;
  /** Null for a router’s local account. */
  voucherId: number | null;
  clientHostname: string;
  clientMac: string;
  clientIp: string;
  startedAt: string;
  /** In the future while the session is open. */
  endsAt: string;
  endStatus: Exclude<WifiSessionStatus, "active">;
  /** Mean rates, in bits a second. */
  uploadBps: number;
  downloadBps: number;
};
export const wifiSessions = collection<StoredSession>()("wifiSessions", "sessionId");

export type StoredAlert = WifiAlert &
  OfDevice & { alertType: "routerOffline" | "internet" | "hotspot" | "command"; status: "open" | "resolved" };
export const wifiAlerts = collection<StoredAlert>()("wifiAlerts", "alertId");

export type StoredPortal = WifiPortal & OfSite;
export const wifiPortals = collection<StoredPortal>()("wifiPortals", "portalId");

/** `stationId` is the text that the station’s service chose. */
export type StoredStation = WifiStation & OfSite & { id: number };
export const wifiStations = collection<StoredStation>()("wifiStations", "id");

export type StoredStationTariff = OfSite & { tariffId: number; planId: number; durationSeconds: number };
export const wifiStationTariffs = collection<StoredStationTariff>()("wifiStationTariffs", "tariffId");

export type StoredStationSession = WifiWindowsSession & OfSite;
export const wifiStationSessions = collection<StoredStationSession>()("wifiStationSessions", "sessionId");

/** Only the public half of its key is ever stored. */
export type StoredPeer = WireguardPeerInput &
  OfEspace & {
    peerId: number;
    /** Simulated: its last connection, still open while `until` is null. */
    link: { endpoint: string; since: string; until: string | null } | null;
  };
export const wireguardPeers = collection<StoredPeer>()("wireguardPeers", "peerId");
