/*
 * Gives each operation of the Wi‑Fi module one function that builds a path, picks how the request
 * is sent and returns the promise of `wifiRequest`. Most paths start from the helpers for a site,
 * a device or a station, so a change of address is made in one place. The object keeps no state:
 * caching and reloading belong to the callers, such as `useWifiResource`. The type given to
 * `request` is what the caller will see, and nothing here compares it with the answer.
 */
import { create, createOnce, read, remove, update } from "@/core/api/requestInits";
import type { WifiAlert } from "./records/alert";
import type { WifiDashboard } from "./records/dashboard";
import type { WifiCommand, WifiDevice, WifiDeviceHealth } from "./records/device";
import type { WifiDiscoveryReport } from "./records/discovery";
import type {
  WifiNetwork,
  WifiNetworkAdoption,
  WifiNetworkChange,
  WifiNetworkInput,
  WifiWirelessState,
} from "./records/network";
import type { WifiPlan, WifiPlanInput, WifiPlanLimitsInput, WifiRouterPlanConfiguration } from "./records/plan";
import type { WifiPortal, WifiPortalInput, WifiPortalTemplate } from "./records/portal";
import type { WifiDiscoveryApproval, WifiProvisioningInput, WifiRouterProvisioning } from "./records/provisioning";
import type { WifiSale, WifiSaleInput } from "./records/sale";
import type { WifiSessionPage } from "./records/session";
import type { WifiSite, WifiSiteChange, WifiSiteInput } from "./records/site";
import type { WifiStation, WifiStationAction, WifiStationTariff, WifiWindowsSession } from "./records/station";
import type {
  WifiPrintCard,
  WifiSingleVoucherInput,
  WifiVoucher,
  WifiVoucherBatch,
  WifiVoucherBatchInput,
} from "./records/voucher";
import { wifiRequest as request } from "./wifiRequest";

const root = "/api/wifi";
/**
 * Numeric ids go into the path as they are; only the station’s id, a string, needs encoding.
 */
const site = (siteId: number) => `${root}/sites/${siteId}`;
const device = (siteId: number, deviceId: number) => `${site(siteId)}/devices/${deviceId}`;
/**
 * Without the encoding, a "/" in the id would add a path segment: "../PC 1" becomes "..%2FPC%201".
 */
const station = (siteId: number, stationId: string) => `${site(siteId)}/stations/${encodeURIComponent(stationId)}`;
/** An action that needs no data still sends an object. */
const command = create({});

/**
 * Inside the functions, `site(…)` and `device(…)` are the path helpers above, not the properties
 * of the same name, which can be reached only through `wifiApi`.
 */
export const wifiApi = {
  dashboard: () => request<WifiDashboard>(`${root}/dashboard`, read),

  sites: () => request<WifiSite[]>(`${root}/sites`, read),
  site: (siteId: number) => request<WifiSite>(site(siteId), read),
  // The caller supplies `creationId`, so it can repeat an attempt under the same id. An id made in
  // here would differ at each call.
  createSite: (input: WifiSiteInput, creationId: string) =>
    request<WifiSite>(`${root}/sites`, createOnce(input, creationId)),
  updateSite: (siteId: number, change: WifiSiteChange) => request<WifiSite>(site(siteId), update(change)),

  // Plans sit under the root, not under a site: `planId` alone addresses one.
  plans: () => request<WifiPlan[]>(`${root}/plans`, read),
  createPlan: (input: WifiPlanInput, creationId: string) =>
    request<WifiPlan>(`${root}/plans`, createOnce(input, creationId)),
  updatePlan: (planId: number, input: WifiPlanInput) => request<WifiPlan>(`${root}/plans/${planId}`, update(input)),
  // The rows come wrapped in an object, so callers read `plans` from the answer.
  routerPlanConfigurations: (siteId: number, deviceId: number) =>
    request<{ plans: WifiRouterPlanConfiguration[] }>(`${device(siteId, deviceId)}/plan-configurations`, read),
  // The path names the device but no plan, so whatever tells the plans apart has to be in
  // `limits`.
  updateRouterPlanConfiguration: (siteId: number, deviceId: number, limits: WifiPlanLimitsInput) =>
    request<WifiRouterPlanConfiguration>(`${device(siteId, deviceId)}/plan-configurations`, update(limits)),

  windowsSiteTariffs: (siteId: number) => request<WifiStationTariff[]>(`${site(siteId)}/station-tariffs`, read),
  // The duration is in seconds and travels in the body with the plan. The removal below needs only
  // the plan’s id, in the path.
  assignWindowsSiteTariff: (siteId: number, planId: number, durationSeconds: number) =>
    request(`${site(siteId)}/station-tariffs`, create({ planId, durationSeconds })),
  unassignWindowsSiteTariff: (siteId: number, planId: number) =>
    request(`${site(siteId)}/station-tariffs/${planId}`, remove),
  windowsStations: (siteId: number) => request<WifiStation[]>(`${site(siteId)}/stations`, read),
  windowsSessions: (siteId: number) => request<WifiWindowsSession[]>(`${site(siteId)}/windows-sessions`, read),
  // Takes a creation id, as starting twice would not be the same as starting once; the stop below
  // sends just an empty object.
  startWindowsSession: (siteId: number, stationId: string, planId: number, creationId: string) =>
    request(`${station(siteId, stationId)}/sessions`, createOnce({ planId }, creationId)),
  // No session id is needed: the station in the path tells which session is meant.
  stopWindowsSession: (siteId: number, stationId: string) =>
    request(`${station(siteId, stationId)}/sessions/stop`, command),
  // The answer is typed as the id of a command, not as its result.
  configureWindowsStation: (siteId: number, stationId: string, action: WifiStationAction) =>
    request<{ commandId: string }>(`${station(siteId, stationId)}/configure`, create({ action })),
  // Addresses the station itself, with no further segment.
  removeWindowsStation: (siteId: number, stationId: string) => request(station(siteId, stationId), remove),

  devices: (siteId: number) => request<WifiDevice[]>(`${site(siteId)}/devices`, read),
  device: (siteId: number, deviceId: number) => request<WifiDevice>(device(siteId, deviceId), read),
  deviceHealth: (siteId: number, deviceId: number) =>
    request<WifiDeviceHealth>(`${device(siteId, deviceId)}/health`, read),
  // The networks of one device; `networks` below reads those of the whole site.
  deviceNetworks: (siteId: number, deviceId: number) =>
    request<WifiNetwork[]>(`${device(siteId, deviceId)}/networks`, read),
  deviceCommands: (siteId: number, deviceId: number) =>
    request<WifiCommand[]>(`${device(siteId, deviceId)}/commands`, read),
  deviceAlerts: (siteId: number, deviceId: number) => request<WifiAlert[]>(`${device(siteId, deviceId)}/alerts`, read),
  // `command` is one value shared by all the calls that use it, so it must not be modified on the
  // way.
  testDevice: (siteId: number, deviceId: number) => request(`${device(siteId, deviceId)}/test`, command),
  // Unlike the test above, its answer has a type: the report of what was discovered.
  discoverDevice: (siteId: number, deviceId: number) =>
    request<WifiDiscoveryReport>(`${device(siteId, deviceId)}/discover`, command),
  restartDevice: (siteId: number, deviceId: number) => request(`${device(siteId, deviceId)}/restart`, command),
  synchronizeDevice: (siteId: number, deviceId: number) => request(`${device(siteId, deviceId)}/synchronize`, command),
  disableDevice: (siteId: number, deviceId: number) => request(`${device(siteId, deviceId)}/disable`, command),
  // Removes at the device’s own address, whereas `disableDevice` posts to a segment below it.
  deleteDevice: (siteId: number, deviceId: number) => request(device(siteId, deviceId), remove),

  // Null is an accepted answer here, so callers must handle a site that has no current
  // provisioning. The device’s variant below has no null in its type.
  currentRouterProvisioning: (siteId: number) =>
    request<WifiRouterProvisioning | null>(`${site(siteId)}/router-provisioning/current`, read),
  deviceRouterProvisioning: (siteId: number, deviceId: number) =>
    request<WifiRouterProvisioning>(`${device(siteId, deviceId)}/router-provisioning/current`, read),
  // Starting takes a creation id; resuming takes none and sends no data, since the path says what
  // to resume.
  startRouterProvisioning: (siteId: number, input: WifiProvisioningInput, creationId: string) =>
    request<WifiRouterProvisioning>(`${site(siteId)}/router-provisioning/start`, createOnce(input, creationId)),
  // Returns the provisioning, which a caller can show directly. The variant for one device
  // declares no answer type, so its caller has to read the state separately.
  resumeRouterProvisioning: (siteId: number) =>
    request<WifiRouterProvisioning>(`${site(siteId)}/router-provisioning/resume`, command),
  resumeDeviceRouterProvisioning: (siteId: number, deviceId: number) =>
    request(`${device(siteId, deviceId)}/router-provisioning/resume`, command),
  // Addressed by site only: what is being approved is told by the body.
  approveRouterDiscovery: (siteId: number, approval: WifiDiscoveryApproval) =>
    request<WifiRouterProvisioning>(`${site(siteId)}/router-provisioning/discovery-approval`, create(approval)),

  networks: (siteId: number) => request<WifiNetwork[]>(`${site(siteId)}/networks`, read),
  wirelessState: (siteId: number, deviceId: number) =>
    request<WifiWirelessState>(`${device(siteId, deviceId)}/wireless-state`, read),
  // Sends a creation id, whereas `adoptNetwork` below posts its data without one.
  createNetwork: (siteId: number, input: WifiNetworkInput, creationId: string) =>
    request(`${site(siteId)}/networks`, createOnce(input, creationId)),
  adoptNetwork: (siteId: number, adoption: WifiNetworkAdoption) =>
    request(`${site(siteId)}/networks/adopt`, create(adoption)),
  // A network is addressed under its site, even when it was read through a device.
  updateNetwork: (siteId: number, networkId: number, change: WifiNetworkChange) =>
    request(`${site(siteId)}/networks/${networkId}`, update(change)),

  voucherBatches: (siteId: number) => request<WifiVoucherBatch[]>(`${site(siteId)}/voucher-batches`, read),
  voucherBatch: (siteId: number, batchId: number) =>
    request<WifiVoucherBatch>(`${site(siteId)}/voucher-batches/${batchId}`, read),
  // Declares no answer type. The lists of tickets and batches catch up through the event
  // "wifi:voucherBatchCreated", which their queries listen to.
  createVoucherBatch: (siteId: number, input: WifiVoucherBatchInput, creationId: string) =>
    request(`${site(siteId)}/voucher-batches`, createOnce(input, creationId)),
  /** The QR codes of 10,000 cards can take longer than the usual limit. */
  voucherBatchPrintSheet: (siteId: number, batchId: number) =>
    request<{ cards: WifiPrintCard[] }>(`${site(siteId)}/voucher-batches/${batchId}/print`, {
      ...read,
      timeoutMs: 300_000,
    }),
  // Takes no page or limit, so the tickets page filters the list it receives by itself.
  vouchers: (siteId: number) => request<WifiVoucher[]>(`${site(siteId)}/vouchers`, read),
  // The ticket comes inside an object, so callers read `voucher` from the answer.
  createSingleVoucher: (siteId: number, input: WifiSingleVoucherInput, creationId: string) =>
    request<{ voucher: WifiVoucher }>(`${site(siteId)}/vouchers`, createOnce(input, creationId)),
  // Gives one bare card, while the print sheet of a batch gives `{ cards }`; the caller puts this
  // one in a list before printing.
  voucherPrintCard: (siteId: number, voucherId: number) =>
    request<WifiPrintCard>(`${site(siteId)}/vouchers/${voucherId}/print`, read),

  // Page and limit are numbers and need no encoding: page 2 of site 4 by 50 asks for
  // "/api/wifi/sites/4/sessions?page=2&limit=50".
  sessions: (siteId: number, page: number, limit: number) =>
    request<WifiSessionPage>(`${site(siteId)}/sessions?page=${page}&limit=${limit}`, read),
  sales: (siteId: number) => request<WifiSale[]>(`${site(siteId)}/sales`, read),
  // `saleId` takes the place that `creationId` has in the other creations, so a repeated attempt
  // must keep the same one.
  createSale: (siteId: number, input: WifiSaleInput, saleId: string) =>
    request(`${site(siteId)}/sales`, createOnce(input, saleId)),
  alerts: (siteId: number) => request<WifiAlert[]>(`${site(siteId)}/alerts`, read),

  portal: (siteId: number) => request<WifiPortal>(`${site(siteId)}/portal`, read),
  updatePortal: (siteId: number, input: WifiPortalInput) => request(`${site(siteId)}/portal`, update(input)),
  // Templates belong to no site, unlike the portal itself, which is read and updated under its
  // site.
  portalTemplates: () => request<WifiPortalTemplate[]>(`${root}/portal-templates`, read),
};
