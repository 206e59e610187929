/*
 * Presents a router's discovery report during onboarding and asks for approval before it is
 * adopted. The report is summed up in one line, followed by blockers, warnings and the networks
 * and hotspots already there. The component keeps no state: the parent supplies the report and the
 * busy flag, and approval goes back through onApprove.
 */
import { Button } from "@/ui/buttons/Button";
import type { WifiDiscoveryReport } from "../../records/discovery";
import { FailureBanner } from "../../widgets/FailureBanner";
import { wifiErrorMessage } from "../../wifiErrorMessage";
import { activeOrNot, CodeList, describeHotspot, Lines } from "../panels";

type DiscoveryReviewProps = { discovery: WifiDiscoveryReport; isBusy: boolean; onApprove: () => void };

/**
 * Counts the active entries, so a router with 3 DHCP servers of which 1 is enabled reads "1 DHCP
 * actif(s)".
 */
const countEnabled = (items: { enabled: boolean }[]) => items.filter(({ enabled }) => enabled).length;

export const DiscoveryReview = ({ discovery, isBusy, onApprove }: DiscoveryReviewProps) => {
  // `wireless` may be absent. The summary then counts 0 SSID and the network section is left out,
  // whereas a router with wireless but no network keeps the section with its empty text.
  const { identity, firmwareVersion, interfaces, hotspotServers, wireless, qualification } = discovery;
  // The button depends on qualification.compatible, not on the number of blockers listed above it;
  // warnings don't disable it. Blocker codes are turned into messages and joined into a single
  // text for the banner.
  return (
    <>
      <p>
        {identity} · RouterOS {firmwareVersion} · {interfaces.length} interfaces. Aucune configuration réseau existante
        n’a été écrasée pendant cette découverte.
      </p>
      <p className="rounded-control bg-canvas p-3">
        {[
          `Internet ${discovery.internetReachable ? "accessible" : "indisponible"}`,
          `${countEnabled(discovery.dhcpServers)} DHCP actif(s)`,
          `${countEnabled(hotspotServers)} Hotspot(s) actif(s)`,
          `${wireless?.networks.length ?? 0} SSID détecté(s)`,
          `${discovery.firewallSummary.inputDropRuleCount} règle(s) de blocage en entrée`,
        ].join(" · ")}
      </p>
      <FailureBanner
        title="Ce routeur ne peut pas encore être pris en charge"
        error={qualification.blockers.map((code) => wifiErrorMessage(code)).join(" ")}
      />
      <CodeList codes={qualification.warnings} tone="warning" />
      {wireless && (
        <div>
          <h3 className="mb-1 font-semibold">Réseaux Wi‑Fi détectés</h3>
          <Lines items={wireless.networks} empty="Aucun SSID diffusé actuellement.">
            {({ ssid, interfaceName, enabled }) => `${ssid} — ${interfaceName} — ${activeOrNot(enabled)}`}
          </Lines>
        </div>
      )}
      {hotspotServers.length > 0 && (
        <div>
          <h3 className="mb-1 font-semibold">Hotspots existants</h3>
          <Lines items={hotspotServers}>{describeHotspot}</Lines>
        </div>
      )}
      <div className="text-muted">
        <p>En confirmant, Brevantil conservera les réseaux, DHCP, routes, règles pare-feu et SSID actuels.</p>
        <p>La télémétrie et l’accounting seront ensuite vérifiés.</p>
      </div>
      <Button
        look="main"
        busy={isBusy}
        disabled={!qualification.compatible}
        className="sm:self-start"
        onClick={onApprove}
      >
        {isBusy ? "Validation…" : "Adopter sans écraser"}
      </Button>
    </>
  );
};
