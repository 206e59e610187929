import { recordAudit } from "@platform/core/audit";
import type { Own } from "@platform/core/own";
import { orRefuse, Refusal } from "@platform/core/refusal";
import type { Services } from "@platform/core/services";
import type { RecordId } from "@platform/core/store";
import type { ServerEvent } from "@/core/records/realtimeEvents";
import type { WifiErrorCode } from "@/modules/wifi/records/errorCodes";
import type { WifiEventPayloads } from "@/modules/wifi/records/events";
import { wifiDevices, wifiSites } from "./collections";

/** What a route and a simulated device both have. */
export type WifiContext = Pick<Services, "store" | "realtime"> & { own: Own };

export const sitePath = "/api/wifi/sites/:siteId";
export const devicePath = `${sitePath}/devices/:deviceId`;

export const requireSite = (own: Own, siteId: RecordId) =>
  own(wifiSites).require(siteId, "Ce site Wi-Fi n’existe pas.");

/** A router of that site: `requireDevice(own, params)`. */
export const requireDevice = (own: Own, ids: { siteId?: RecordId; deviceId?: RecordId }) => {
  const { siteId } = requireSite(own, ids.siteId);
  const device = own(wifiDevices).get(ids.deviceId);
  return orRefuse(device?.siteId === siteId ? device : null, "Ce routeur n’existe pas sur ce site.");
};

/** A refusal whose message is a code: the application has its sentence. */
export const wifiRefusal = (code: WifiErrorCode | `routeros_${string}`, status = 409) =>
  new Refusal(status, status === 400 ? "invalidPayload" : "invalidState", code);

/** Tells the workspace’s open screens, after the commit. */
export const announce = <Name extends Extract<ServerEvent, `wifi:${string}`>>(
  { realtime, own }: WifiContext,
  name: Name,
  ...[payload]: Name extends keyof WifiEventPayloads ? [WifiEventPayloads[Name]] : []
) => realtime.toEspace(own.espaceId, name, payload ?? {});

/** Keeps in the workspace’s audit who changed a site, a plan or a router. */
export const recordWifiChange = (
  context: Parameters<typeof recordAudit>[0],
  action: string,
  entityType: "site" | "plan" | "routeur",
  entityId: number,
) => recordAudit(context, { action, entityType, entityId, codeModule: "wifi" });
