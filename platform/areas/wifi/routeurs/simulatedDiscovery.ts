/*
 * Makes up what the platform would read on a router: a full discovery report and a short state of
 * health. Both start from the stored device and its stored networks, and neither changes anything,
 * so reading twice gives the same answer as long as the records stay the same. The tunnel address
 * is computed from the device’s id, and the onboarding script uses the same function, so the
 * report shows the address that the script sets.
 */
import type { Own } from "@platform/core/own";
import { isDeviceOnline, type WifiDeviceHealth } from "@/modules/wifi/records/device";
import type { WifiDiscoveryReport } from "@/modules/wifi/records/discovery";
import { type StoredDevice, wifiNetworks, wifiVouchers } from "../collections";
import { radiosOf } from "../reseaux/networks";

// Simulated: what is read on a router. Its networks and tickets are the stored ones; the rest is a usual set-up.

const numbered = <Item extends object>(items: Item[]) =>
  items.map((item, index) => ({ ...item, providerExternalId: `*${(index + 1).toString(16).toUpperCase()}` }));

export const readDiscovery = (own: Own, device: StoredDevice): WifiDiscoveryReport => {
  const { deviceId, identity, firmwareVersion, capabilities } = device;
  // Decides both the telnet service and its warning further down, so that the two always agree.
  const isInService = device.lifecycleStatus === "active";
  const networks = own(wifiNetworks).where({ deviceId });
  const radios = radiosOf(device);
  // A radio that carries a network is named in both lists; the set keeps it from being reported
  // twice. A radio without a network is still listed.
  const wirelessNames = new Set([
    ...capabilities.wirelessRadioInterfaces,
    ...networks.map((one) => one.providerInterfaceName),
  ]);
  // A disabled network keeps its hotspot server, reported as disabled. Only an access mode of
  // "none" leaves it out.
  const hotspotServers = networks
    .filter(({ accessMode }) => accessMode !== "none")
    .map(({ providerInterfaceName: interfaceName, enabled }) => ({
      name: `hs-${interfaceName}`,
      interfaceName,
      profileName: "brevantil",
      enabled,
    }));

  // The ids that numbered gives are positions within one list, in hexadecimal: "*1" for the first
  // item, "*A" for the tenth. They may shift when an item is added before others. The networks
  // under wireless keep their stored ids instead.
  return {
    identity,
    firmwareVersion: firmwareVersion ?? "7",
    interfaces: numbered([
      ...[1, 2, 3].map((port) => ({ name: `ether${port}`, kind: "ether", enabled: true, running: port < 3 })),
      { name: "bridge", kind: "bridge", enabled: true, running: true },
      { name: "wg-brevantil", kind: "wg", enabled: true, running: true },
      ...[...wirelessNames].map((name) => {
        // A radio without a network counts as enabled but not running.
        const network = networks.find(({ providerInterfaceName }) => providerInterfaceName === name);
        return { name, kind: "wifi", enabled: network?.enabled ?? true, running: network?.enabled ?? false };
      }),
    ]),
    ipAddresses: numbered([
      { address: "192.168.1.20/24", interfaceName: "ether1", dynamic: true },
      { address: "192.168.88.1/24", interfaceName: "bridge", dynamic: false },
      { address: `${tunnelAddress(deviceId)}/16`, interfaceName: "wg-brevantil", dynamic: false },
    ]),
    routeCount: 4,
    firewallFilterRuleCount: 11,
    firewallNatRuleCount: 1,
    firewallSummary: {
      inputAcceptRuleCount: 4,
      inputDropRuleCount: 2,
      forwardDropRuleCount: 2,
      masqueradeRuleCount: 1,
    },
    dhcpServers: numbered([{ name: "dhcp-local", interfaceName: "bridge", enabled: true }]),
    hotspotServers: numbered(hotspotServers),
    hotspotServerCount: hotspotServers.length,
    hotspotUserCount: own(wifiVouchers).where({ deviceId, provisioningStatus: "succeeded" }).length,
    wireless: {
      stack: "wifi",
      radios: numbered(radios),
      networks: networks.map(({ ssid, providerInterfaceName, enabled, providerExternalId }) => ({
        ssid,
        interfaceName: providerInterfaceName,
        enabled,
        providerExternalId,
      })),
      supportsVirtualAccessPoints: capabilities.supportsVirtualAccessPoints,
    },
    packages: ["routeros", "user-manager", "iot"],
    // The onboarding closes the unencrypted service.
    services: numbered([
      { name: "api", port: 8728, enabled: true },
      { name: "ssh", port: 22, enabled: true },
      { name: "telnet", port: 23, enabled: !isInService },
    ]),
    internetReachable: true,
    qualification: {
      compatible: true,
      blockers: [],
      warnings: isInService ? [] : ["routerosInsecureServiceEnabled:telnet"],
    },
  };
};

export const tunnelAddress = (deviceId: number) => `10.90.${1 + Math.floor(deviceId / 250)}.${(deviceId % 250) + 1}`;

export const readHealth = (own: Own, device: StoredDevice): WifiDeviceHealth => {
  if (!isDeviceOnline(device)) {
    // Silence is a failure only for a router in service. One that is still being onboarded, or is
    // disabled, gives "unknown" instead of "down".
    const isDown = device.lifecycleStatus === "active";
    const state = isDown ? "down" : "unknown";
    const message = isDown ? "Le routeur ne répond pas." : "Le routeur n’est pas en service.";
    const unread = { state: "unknown", message: "Lecture impossible sans le tunnel." };
    return {
      overall: state,
      components: [
        { component: "Tunnel", state, message },
        { component: "Internet", ...unread },
        { component: "Wi-Fi", ...unread },
      ],
    };
  }
  // Once the router is online, the tunnel and Internet are reported healthy, so the Wi-Fi alone
  // decides the overall state: without an enabled network it is "degraded".
  const broadcast = own(wifiNetworks).where({ deviceId: device.deviceId, enabled: true }).length;
  const state = broadcast > 0 ? "healthy" : "degraded";
  return {
    overall: state,
    components: [
      { component: "Tunnel", state: "healthy", message: "Le routeur répond par son tunnel WireGuard." },
      { component: "Internet", state: "healthy", message: "Le routeur accède à Internet." },
      {
        component: "Wi-Fi",
        state,
        message: broadcast > 0 ? `${broadcast} SSID en diffusion.` : "Aucun SSID n’est diffusé.",
      },
    ],
  };
};
