/*
 * Shows what a router reports about itself when it is asked directly: whether it qualifies, counts
 * of its rules and servers, then panels of its packages, interfaces, addresses and services.
 * DiscoveryTab loads one report and spreads it into Summary and Inventory, which hold no state and
 * do no loading of their own. Since opening the tab starts the reading, the report is kept under
 * its own key and read again when a device synchronisation event comes.
 */
import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import type { WifiDevice } from "../../records/device";
import type { WifiDiscoveryReport } from "../../records/discovery";
import { useWifiResource } from "../../useWifiResource";
import { wifiApi } from "../../wifiApi";
import { activeOrNot, CodeList, describeHotspot, Lines, Panel } from "../panels";

/**
 * Just the id is taken from the device record. What is shown comes from the report, so it can
 * differ from the values saved on the device.
 */
export const DiscoveryTab = ({ siteId, device: { deviceId } }: { siteId: number; device: WifiDevice }) => {
  // Each load is a command to the router. Its key isn’t under "devices", which every command reloads.
  const report = useWifiResource(["discovery", siteId, deviceId], () => wifiApi.discoverDevice(siteId, deviceId), {
    refreshOn: ["wifi:deviceSynchronized"],
  });
  return (
    <QueryView query={report} loading="Lecture détaillée de RouterOS" errorTitle="Découverte détaillée indisponible">
      {(discovery) => (
        <>
          <Summary {...discovery} />
          <Inventory {...discovery} />
        </>
      )}
    </QueryView>
  );
};

/**
 * The three named fields are taken apart and the rest stays in `report`. `wireless` may be absent:
 * the optional chaining then gives "Absente", 0 radios and "non supportés" instead of failing.
 * Blockers and warnings are listed apart so that each keeps its own tone.
 */
const Summary = ({ qualification, firewallSummary, wireless, ...report }: WifiDiscoveryReport) => (
  <Panel title="Rapport de découverte">
    <p>
      Qualification : {qualification.compatible ? "compatible" : "bloquée"} · RouterOS {report.firmwareVersion} ·{" "}
      {report.interfaces.length} interfaces · {report.ipAddresses.length} adresses IP
    </p>
    <CodeList codes={qualification.blockers} tone="danger" />
    <CodeList codes={qualification.warnings} tone="warning" />
    <DetailList
      details={[
        ["Routes", report.routeCount],
        ["Règles pare-feu", report.firewallFilterRuleCount],
        ["Règles NAT", report.firewallNatRuleCount],
        ["Entrées autorisées", firewallSummary.inputAcceptRuleCount],
        ["Entrées bloquées", firewallSummary.inputDropRuleCount],
        ["Transferts bloqués", firewallSummary.forwardDropRuleCount],
        ["NAT masquerade", firewallSummary.masqueradeRuleCount],
        ["Serveurs DHCP", report.dhcpServers.length],
        ["Serveurs Hotspot", report.hotspotServerCount],
        ["Utilisateurs Hotspot", report.hotspotUserCount],
        ["Pile Wi‑Fi", wireless?.stack ?? "Absente"],
        ["Radios Wi‑Fi", wireless?.radios.length ?? 0],
        ["SSID virtuels", wireless?.supportsVirtualAccessPoints ? "supportés" : "non supportés"],
      ]}
    />
  </Panel>
);

/**
 * Puts two flags into one word. Being disabled comes first: an interface with enabled false and
 * running true reads "désactivée", not "active".
 */
const linkState = (enabled: boolean, running: boolean) => {
  if (!enabled) return "désactivée";
  // An enabled interface that isn't running reads "sans lien", which keeps it apart from one that
  // was switched off.
  return running ? "active" : "sans lien";
};

/**
 * The lists without an `empty` text, interfaces and services, rely on what Lines does by itself.
 * Hotspots are described through the helper that the onboarding review also uses, with the enabled
 * state added here.
 */
const Inventory = (report: WifiDiscoveryReport) => (
  <div className="grid @2xl:grid-cols-2 gap-4">
    <Panel title="Packages RouterOS">
      <Lines items={report.packages} empty="Aucun package actif n’a été déclaré.">
        {(name) => name}
      </Lines>
    </Panel>
    <Panel title="Hotspots détectés">
      <Lines items={report.hotspotServers} empty="Aucun serveur Hotspot détecté.">
        {(server) => `${describeHotspot(server)} — ${activeOrNot(server.enabled)}`}
      </Lines>
    </Panel>
    <Panel title="Interfaces détectées">
      <Lines items={report.interfaces}>
        {({ name, kind, enabled, running }) => `${name} — ${kind} — ${linkState(enabled, running)}`}
      </Lines>
    </Panel>
    <Panel title="Adresses IP">
      <Lines items={report.ipAddresses} empty="Aucune adresse IP détectée.">
        {({ address, interfaceName, dynamic }) =>
          `${address} — ${interfaceName} — ${dynamic ? "dynamique" : "statique"}`
        }
      </Lines>
    </Panel>
    <Panel title="Serveurs DHCP">
      <Lines items={report.dhcpServers} empty="Aucun serveur DHCP détecté.">
        {({ name, interfaceName, enabled }) => `${name} — ${interfaceName} — ${activeOrNot(enabled)}`}
      </Lines>
    </Panel>
    <Panel title="Services RouterOS">
      <Lines items={report.services}>
        {({ name, port, enabled }) => `${name} : ${port} — ${activeOrNot(enabled)}`}
      </Lines>
    </Panel>
  </div>
);
