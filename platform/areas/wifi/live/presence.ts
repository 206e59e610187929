import type { Own } from "@platform/core/own";
import { now } from "@platform/core/time";
import { type StoredDevice, wifiDevices } from "../collections";
import { raiseAlert, resolveAlerts } from "../suivi/alerts";
import { announce, type WifiContext } from "../wifiContext";
import { endSession, openSessions } from "./sessions";

type Presence = "online" | "offline";

/** A router comes online, or goes offline: its sessions then end and, if it is in service, an alert opens. */
export const recordPresence = (own: Own, deviceId: number, status: Presence, observedAt = now()): StoredDevice => {
  const before = own(wifiDevices).require(deviceId);
  const device = own(wifiDevices).change(deviceId, {
    presence: { status, observedAt },
    backAt: null,
    ...([status, before.presence.status].includes("online") && { lastSeenAt: observedAt }),
    ...(status === "online" && { bootedAt: observedAt }),
  });
  if (status === "online") {
    resolveAlerts(own, { deviceId, alertType: "routerOffline" });
    return device;
  }
  for (const session of openSessions(own, { deviceId }, observedAt)) endSession(own, session, observedAt);
  const message = `« ${device.name} » ne répond plus. Vérifiez son alimentation et son accès à Internet.`;
  if (device.lifecycleStatus === "active")
    raiseAlert(
      own,
      device,
      { alertType: "routerOffline", severity: "critical", title: "Routeur hors ligne", message },
      observedAt,
    );
  return device;
};

/** Records a change of presence, and tells the open screens. */
export const setPresence = (context: WifiContext, deviceId: number, status: Presence, observedAt = now()) => {
  const previousStatus = context.own(wifiDevices).require(deviceId).presence.status;
  if (previousStatus === status) return;
  const { presence } = recordPresence(context.own, deviceId, status, observedAt);
  announce(context, "wifi:devicePresence", { deviceId, presence, previousStatus });
  announce(context, "wifi:alertChanged");
  // The networks that are only observed come and go with their router.
  announce(context, "wifi:networkChanged");
};
