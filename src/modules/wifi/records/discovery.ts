/** Each item carries the router’s own identifier for it. */
type RouterItems<Item> = (Item & { providerExternalId: string })[];

/** What the server read on a router. */
export type WifiDiscoveryReport = {
  identity: string;
  firmwareVersion: string;
  interfaces: RouterItems<{ name: string; kind: string; enabled: boolean; running: boolean }>;
  ipAddresses: RouterItems<{ address: string; interfaceName: string; dynamic: boolean }>;
  routeCount: number;
  firewallFilterRuleCount: number;
  firewallNatRuleCount: number;
  firewallSummary: {
    inputAcceptRuleCount: number;
    inputDropRuleCount: number;
    forwardDropRuleCount: number;
    masqueradeRuleCount: number;
  };
  dhcpServers: RouterItems<{ name: string; interfaceName: string; enabled: boolean }>;
  hotspotServers: RouterItems<{ name: string; interfaceName: string; profileName: string; enabled: boolean }>;
  hotspotServerCount: number;
  hotspotUserCount: number;
  /** Null without a wireless stack. */
  wireless: {
    stack: string;
    radios: RouterItems<{ interfaceName: string; band: string | null }>;
    networks: RouterItems<{ ssid: string; interfaceName: string; enabled: boolean }>;
    supportsVirtualAccessPoints: boolean;
  } | null;
  packages: string[];
  services: RouterItems<{ name: string; port: number; enabled: boolean }>;
  internetReachable: boolean;
  /** Blockers and warnings are codes for `wifiErrorMessage`. */
  qualification: { compatible: boolean; blockers: string[]; warnings: string[] };
};
