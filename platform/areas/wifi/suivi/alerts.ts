import type { Own } from "@platform/core/own";
import { now } from "@platform/core/time";
import type { WifiAlert } from "@/modules/wifi/records/alert";
import { type StoredAlert, type StoredDevice, wifiAlerts } from "../collections";

type Incident = Pick<StoredAlert, "alertType" | "title" | "message" | "severity">;

/** A router has one open alert of each type at most. */
export const raiseAlert = (own: Own, { siteId, deviceId }: StoredDevice, incident: Incident, detectedAt = now()) =>
  own(wifiAlerts).find({ deviceId, alertType: incident.alertType, status: "open" }) ??
  own(wifiAlerts).add({ ...incident, siteId, deviceId, status: "open", detectedAt });

/** Resolves the open alerts of a router, or only that of one type. */
export const resolveAlerts = (
  own: Own,
  match: Pick<StoredAlert, "deviceId"> & Partial<Pick<StoredAlert, "alertType">>,
) => {
  for (const { alertId } of own(wifiAlerts).where({ ...match, status: "open" }))
    own(wifiAlerts).change(alertId, { status: "resolved" });
};

export const toAlert = ({ espaceId, siteId, deviceId, ...alert }: StoredAlert): WifiAlert => alert;
