/*
 * Creates simulated router rows, turns them into what clients may see, and guards commands that
 * need a live router. A new router starts out provisioning with an unknown presence, so
 * requireReachable refuses it until its onboarding has changed both.
 */
import { randomBytes } from "node:crypto";
import type { Own } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import { now } from "@platform/core/time";
import { isDeviceOnline, type WifiDevice } from "@/modules/wifi/records/device";
import { type StoredDevice, wifiDevices } from "../collections";
import { wifiRefusal } from "../wifiContext";

/** A simulated router, by default one whose onboarding has just begun. */
export const addDevice = (own: Own, device: Pick<StoredDevice, "siteId" | "name"> & Partial<StoredDevice>) => {
  // Six random bytes give twelve hexadecimal digits, in capitals.
  const serialNumber = randomBytes(6).toString("hex").toUpperCase();
  // The identity ends in the first six digits in lower case, so A1B2C3D4E5F6 gives a1b2c3. What
  // the caller passes is spread last and replaces whole fields: its capabilities are not merged
  // with these, and a serial number of its own does not alter the identity.
  return own(wifiDevices).add({
    identity: `brevantil-${serialNumber.slice(0, 6).toLowerCase()}`,
    providerCode: "mikrotik",
    deviceType: "router",
    model: "hAP ax²",
    serialNumber,
    firmwareVersion: "7.16.2",
    architecture: "arm64",
    connectionMode: "wireguard",
    lifecycleStatus: "provisioning",
    presence: { status: "unknown", observedAt: null },
    lastSeenAt: null,
    lastError: null,
    operation: null,
    capabilities: {
      supportsCaptivePortal: true,
      supportsRadius: true,
      supportsLocalUsers: true,
      supportsRateLimit: true,
      supportsDataQuota: true,
      supportsSessionTimeout: true,
      supportsConcurrentDevices: true,
      supportsLiveSessions: true,
      supportsRemoteDisconnect: true,
      supportsWireguard: true,
      supportsCloudApi: false,
      supportsVirtualAccessPoints: true,
      wirelessRadioInterfaces: ["wifi1", "wifi2"],
    },
    supportsPpsk: true,
    bootedAt: now(),
    isUnstable: false,
    backAt: null,
    ...device,
  });
};

/** A router that is online is being seen now. */
export const toDevice = ({
  espaceId,
  siteId,
  supportsPpsk,
  bootedAt,
  isUnstable,
  backAt,
  ...device
}: StoredDevice): WifiDevice => ({
  ...device,
  lastSeenAt: isDeviceOnline(device) ? now() : device.lastSeenAt,
});

/**
 * The refusal code for a router in service that is not online.
 */
export const unreachable = "routeros_host_unreachable";

/** The router, if a command can reach it now. */
export const requireReachable = (device: StoredDevice) => {
  // The lifecycle is judged before the presence, so a router that is disabled or still being set
  // up is refused as out of service, whether it is online or not.
  if (device.lifecycleStatus !== "active") throw new Refusal(409, "invalidState", "Ce routeur n’est pas en service.");
  if (!isDeviceOnline(device)) throw wifiRefusal(unreachable);
  // Handing the router back lets callers wrap the lookup and go on with the result in one
  // expression.
  return device;
};
