/*
 * Lists, creates, adopts and changes the wireless networks of a site's routers. A network is
 * either managed, and can be changed here, or only observed on the router until it is adopted.
 * Every write checks that the router is reachable and passes the requested access through
 * checkAccess, alone for an adoption or within checkSettings otherwise. Answers go through
 * toNetwork, which hides the id of a network that is not managed.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField, invalidRequest, orRefuse, Refusal } from "@platform/core/refusal";
import { parseInput } from "@/core/records/inputs";
import { isDeviceOnline } from "@/modules/wifi/records/device";
import {
  needsPortal,
  passphraseFault,
  type WifiNetwork,
  type WifiNetworkChange,
  type WifiWirelessState,
  wifiNetworkAdoptionSchema,
  wifiNetworkChangeSchema,
  wifiNetworkInputSchema,
} from "@/modules/wifi/records/network";
import { type StoredNetwork, wifiDevices, wifiNetworks, wifiPortals } from "../collections";
import { requireReachable } from "../routeurs/devices";
import { mayManage, mayRead } from "../scopes";
import { announce, devicePath, requireDevice, requireSite, sitePath, wifiRefusal } from "../wifiContext";
import { addNetwork, checkSsid, radiosOf } from "./networks";

export const networkRoutes: Area = ({ get, post, patch }) => {
  get(`${sitePath}/networks`, mayRead, ({ own, params }) =>
    listNetworks(own, { siteId: requireSite(own, params.siteId).siteId }),
  );

  get(`${devicePath}/networks`, mayRead, ({ own, params }) =>
    listNetworks(own, { deviceId: requireDevice(own, params).deviceId }),
  );

  get(`${devicePath}/wireless-state`, mayRead, ({ own, params }): WifiWirelessState => {
    const device = requireDevice(own, params);
    // The radios come from the stored capabilities, yet they are answered only while the router is
    // online.
    if (!isDeviceOnline(device)) throw wifiRefusal("wifiWirelessDiscoveryUnavailable");
    return { radios: radiosOf(device), supportsVirtualAccessPoints: device.capabilities.supportsVirtualAccessPoints };
  });

  post(`${sitePath}/networks`, mayManage, (context) => {
    const { own, params, body } = context;
    const { siteId } = requireSite(own, params.siteId);
    // The passphrase stays in input for checkSettings to judge and drop. metadata is taken out
    // here so that it never reaches the stored row.
    const { deviceId, masterInterfaceName, metadata, ...input } = parseInput(wifiNetworkInputSchema, body);
    // The path names only the site, so the router comes from the body and is looked up under that
    // site.
    const device = requireReachable(requireDevice(own, { siteId, deviceId }));
    const { supportsVirtualAccessPoints, wirelessRadioInterfaces } = device.capabilities;
    if (!supportsVirtualAccessPoints) throw wifiRefusal("wifiWirelessVirtualAccessPointUnsupported");
    // The new network is a virtual one carried by a radio, so the name must be among the radios
    // known for this router. addNetwork would not refuse an unknown name: it would fall back on
    // the first radio's band.
    if (!wirelessRadioInterfaces.includes(masterInterfaceName))
      throw wifiRefusal("wifiRouterInterfaceNotDiscovered", 400);
    announce(context, "wifi:networkChanged");
    return toNetwork(own, addNetwork(own, device, { masterInterfaceName, ...checkSettings(own, siteId, input) }));
  });

  post(`${sitePath}/networks/adopt`, mayManage, (context) => {
    const { own, params, body } = context;
    const { siteId } = requireSite(own, params.siteId);
    const { deviceId, providerInterfaceName, ...access } = parseInput(wifiNetworkAdoptionSchema, body);
    requireReachable(requireDevice(own, { siteId, deviceId }));
    // An observed network was answered without an id, so adoption names it by router and interface
    // instead.
    const network = own(wifiNetworks).find({ deviceId, providerInterfaceName });
    if (!network) throw wifiRefusal("wifiRouterInterfaceNotDiscovered", 400);
    // A second adoption would undo the access that was set since.
    if (network.managed) throw new Refusal(409, "invalidState", "Ce réseau est déjà pris en charge.");
    // Adoption changes only who manages the network and how guests get in. Its name and security
    // stay as they were found on the router.
    const change = { managed: true, ...checkAccess(own, siteId, access) };
    announce(context, "wifi:networkChanged");
    return toNetwork(own, own(wifiNetworks).change(network.networkId, change));
  });

  patch(`${sitePath}/networks/:networkId`, mayManage, (context) => {
    const { own, params, body } = context;
    const { siteId } = requireSite(own, params.siteId);
    const found = own(wifiNetworks).get(params.networkId);
    // An observed network gets the same refusal as a missing one or one of another site: it has to
    // be adopted before it can be changed.
    const network = orRefuse(
      found?.siteId === siteId && found.managed ? found : null,
      "Ce réseau n’existe pas sur ce site.",
    );
    // Settings are judged before the router is tried, so a bad form is reported as such even while
    // the router is offline.
    const change = checkSettings(own, siteId, parseInput(wifiNetworkChangeSchema, body));
    requireReachable(own(wifiDevices).require(network.deviceId));
    announce(context, "wifi:networkChanged");
    return toNetwork(own, own(wifiNetworks).change(network.networkId, change));
  });
};

/** What is stored of a network’s settings: all but the passphrase. */
const checkSettings = (
  own: Own,
  siteId: number,
  { ssid, enabled, securityMode, passphrase, ...access }: WifiNetworkChange,
) => {
  // A passphrase means nothing without the mode it is for, so a change must send both or neither.
  if (passphrase && !securityMode) throw wifiRefusal("wifiNetworkSecurityModeRequired", 400);
  // Without a mode the security is left alone, and an open network needs no passphrase. For the
  // other modes a missing passphrase is a fault too, so setting the security always asks for it
  // again.
  const fault = securityMode && securityMode !== "open" && passphraseFault(passphrase);
  if (fault) throw invalidField("passphrase", fault);
  // The mode is spread in only when it was sent. Otherwise a change keeps the stored mode, and a
  // new network gets the default of addNetwork.
  return { ssid: checkSsid(ssid), enabled, ...(securityMode && { securityMode }), ...checkAccess(own, siteId, access) };
};

/**
 * Gives the pair to store, so that the access mode and the portal cannot disagree. A portal sent
 * along with a mode that has no use for one is dropped to null, not refused.
 */
const checkAccess = (
  own: Own,
  siteId: number,
  { accessMode, portalId }: Pick<StoredNetwork, "accessMode" | "portalId">,
) => {
  if (!needsPortal(accessMode)) return { accessMode, portalId: null };
  // A portal that does not exist yields undefined, which differs from the site's id as well, so
  // one test covers both a missing portal and one of another site.
  if (own(wifiPortals).get(portalId)?.siteId !== siteId)
    throw invalidRequest("Ce mode d’accès demande le portail de ce site.");
  return { accessMode, portalId };
};

/** A network that is only observed shows while its router can be read. */
const listNetworks = (own: Own, match: Partial<StoredNetwork>) =>
  own(wifiNetworks)
    .where(match)
    .filter(({ managed, deviceId }) => managed || isDeviceOnline(own(wifiDevices).require(deviceId)))
    .map((network) => toNetwork(own, network));

/**
 * The null id tells the client that it cannot change this network yet. The router's name is looked
 * up for each answer, so the router's row must exist for as long as its networks do.
 */
const toNetwork = (own: Own, { espaceId, siteId, portalId, ...network }: StoredNetwork): WifiNetwork => ({
  ...network,
  networkId: network.managed ? network.networkId : null,
  deviceName: own(wifiDevices).require(network.deviceId).name,
});
