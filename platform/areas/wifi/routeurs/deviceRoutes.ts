/*
 * Serves a site's routers: reading their state and history, running operations on them, and taking
 * them out of service or deleting them. Operations run in the background through startOperation
 * and leave their mark on the router's row, which is how a second request sees one in progress.
 * Disabling and deleting share takeOutOfService, which must run while the router's row still
 * exists. At start, operations left over from an earlier run are ended.
 */
import type { Area } from "@platform/core/area";
import { createDelays } from "@platform/core/createDelays";
import { ownedBy } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import { now } from "@platform/core/time";
import { isDeviceOnline, type WifiCommand } from "@/modules/wifi/records/device";
import { isPrintable } from "@/modules/wifi/records/voucher";
import {
  type StoredDevice,
  wifiAlerts,
  wifiCommands,
  wifiDevices,
  wifiNetworks,
  wifiProvisionings,
  wifiVouchers,
} from "../collections";
import { setPresence } from "../live/presence";
import { mayDelete, mayManage, mayRead } from "../scopes";
import { resolveAlerts, toAlert } from "../suivi/alerts";
import {
  announce,
  devicePath,
  recordWifiChange,
  requireDevice,
  requireSite,
  sitePath,
  type WifiContext,
} from "../wifiContext";
import { requireReachable, toDevice } from "./devices";
import { readDiscovery, readHealth } from "./simulatedDiscovery";
import { endOperation, restartDevice, startOperation } from "./simulatedOperations";

export const deviceRoutes: Area = ({ get, post, remove, onStart, onClose }) => {
  // The delays are bound to the area's close hook, and startOperation receives them to time its
  // work.
  const after = createDelays(onClose);

  get(`${sitePath}/devices`, mayRead, ({ own, params }) =>
    own(wifiDevices)
      .where({ siteId: requireSite(own, params.siteId).siteId })
      .map(toDevice),
  );

  get(devicePath, mayRead, ({ own, params }) => toDevice(requireDevice(own, params)));

  get(`${devicePath}/health`, mayRead, ({ own, params }) => readHealth(own, requireDevice(own, params)));

  // The router's commands, last added first, without the fields that only place them in the store.
  get(`${devicePath}/commands`, mayRead, ({ own, params }): WifiCommand[] =>
    own(wifiCommands)
      .where({ deviceId: requireDevice(own, params).deviceId })
      .map(({ espaceId, siteId, deviceId, ...command }) => command)
      .reverse(),
  );

  get(`${devicePath}/alerts`, mayRead, ({ own, params }) =>
    own(wifiAlerts)
      .where({ deviceId: requireDevice(own, params).deviceId })
      .map(toAlert)
      .reverse(),
  );

  for (const operation of ["test", "synchronize"])
    post(`${devicePath}/${operation}`, mayManage, (context) =>
      startOperation(context, after, requireDevice(context.own, context.params), operation),
    );

  // It only reads the router, and a tab of its page asks for it: a second reader joins the discovery that runs.
  post(`${devicePath}/discover`, mayRead, (context) => {
    // Unlike the two operations above, this one checks reachability here, before it starts or
    // joins anything, so an offline router is refused in both cases.
    const device = requireReachable(requireDevice(context.own, context.params));
    if (device.operation?.operation !== "discover") startOperation(context, after, device, "discover");
    return readDiscovery(context.own, device);
  });

  post(`${devicePath}/restart`, mayManage, (context) =>
    toDevice(restartDevice(context, requireDevice(context.own, context.params))),
  );

  post(`${devicePath}/disable`, mayManage, (context) => {
    const { deviceId } = requireDevice(context.own, context.params);
    takeOutOfService(context, deviceId);
    recordWifiChange(context, "Routeur désactivé", "routeur", deviceId);
    // Read again after the changes above, so that the answer shows the router as disabled and
    // offline.
    return toDevice(context.own(wifiDevices).require(deviceId));
  });

  remove(devicePath, mayDelete, (context) => {
    // Only a router in service has to be online to be deleted. One that is disabled or still being
    // set up passes while offline, which is why the refusal below points to disabling first.
    const device = requireDevice(context.own, context.params);
    // Its configuration is removed from the router itself.
    if (device.lifecycleStatus === "active" && !isDeviceOnline(device))
      throw new Refusal(409, "invalidState", "Ce routeur ne répond pas. S’il ne reviendra pas, désactivez-le d’abord.");
    // Kept for the record and the answer, since the row is gone by then.
    const { deviceId } = device;
    removeDevice(context, device);
    recordWifiChange(context, "Routeur supprimé", "routeur", deviceId);
    return { deviceId };
  });

  // The delay that would have ended an operation does not outlive the process, so a row still
  // marked at start would stay busy for good. The search spans all spaces, then each router is
  // handled with access to its own space and in its own transaction.
  onStart((services) => {
    for (const { espaceId, deviceId } of services.store
      .acrossEspaces(wifiDevices)
      .where(({ operation }) => !!operation))
      services.store.transaction(() => endOperation({ ...services, own: ownedBy(services.store, espaceId) }, deviceId));
  });
};

/** For good: its onboarding is given up, and its tickets, which would open nothing, are revoked. */
const takeOutOfService = (context: WifiContext, deviceId: number) => {
  const { own } = context;
  // The lifecycle changes first, so the steps that follow already see a router out of service, and
  // clearing backAt drops any planned return.
  own(wifiDevices).change(deviceId, { lifecycleStatus: "disabled", backAt: null });
  setPresence(context, deviceId, "offline");
  endOperation(context, deviceId);
  resolveAlerts(own, { deviceId });
  // With its row gone, the onboarding is no longer picked up when the platform starts.
  for (const { provisioningId } of own(wifiProvisionings).where({ deviceId }))
    own(wifiProvisionings).remove(provisioningId);
  // Tickets that isPrintable rejects are left alone. One that had reached the router keeps
  // succeeded, and any other state, pending included, becomes failed. A ticket with an expiry
  // expires now, while one without keeps null.
  for (const { voucherId, provisioningStatus, expiresAt } of own(wifiVouchers).where({ deviceId }).filter(isPrintable))
    own(wifiVouchers).change(voucherId, {
      status: "revoked",
      provisioningStatus: provisioningStatus === "succeeded" ? "succeeded" : "failed",
      expiresAt: expiresAt && now(),
    });
  // Sent whether or not rows of each kind were changed, so listeners refresh without needing to
  // know what the router had.
  announce(context, "wifi:voucherRevoked");
  announce(context, "wifi:deviceChanged");
  announce(context, "wifi:deviceProvisioning", { deviceId });
  announce(context, "wifi:alertChanged");
  announce(context, "wifi:networkChanged");
};

/** Its sales, sessions and alerts stay in the site’s history, and its plans’ limits are offered to the next router. */
const removeDevice = (context: WifiContext, { deviceId }: StoredDevice) => {
  const { own } = context;
  // Comes first because it changes the router's row and its tickets, which needs the row to be
  // there still.
  takeOutOfService(context, deviceId);
  // Network lists require the router of each network, so a network left behind would make the list
  // of the whole site fail.
  for (const { networkId } of own(wifiNetworks).where({ deviceId })) own(wifiNetworks).remove(networkId);
  for (const { commandId } of own(wifiCommands).where({ deviceId })) own(wifiCommands).remove(commandId);
  own(wifiDevices).remove(deviceId);
  announce(context, "wifi:siteChanged");
};
