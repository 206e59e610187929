/*
 * Shows the fixed facts of a device, such as its model, serial number and firmware, beside a yes
 * or no list of what it supports. It reads the device record it is given and loads nothing itself.
 */
import { wordOf } from "@/core/values/words";
import { DetailList } from "@/ui/cards/DetailList";
import { type WifiDevice, wifiConnectionModeWords } from "../../records/device";
import { Lines, Panel } from "../panels";

/**
 * Pairs of label and capability key, in display order. `as const` keeps the keys as literal types,
 * so the compiler can check that each one exists on device.capabilities.
 */
const capabilities = [
  ["Portail captif", "supportsCaptivePortal"],
  ["RADIUS", "supportsRadius"],
  ["Utilisateurs locaux", "supportsLocalUsers"],
  ["Limitation de débit", "supportsRateLimit"],
  ["Quota de données", "supportsDataQuota"],
  ["Durée de session", "supportsSessionTimeout"],
  ["Appareils simultanés", "supportsConcurrentDevices"],
  ["Sessions en direct", "supportsLiveSessions"],
  ["Déconnexion distante", "supportsRemoteDisconnect"],
  ["WireGuard", "supportsWireguard"],
  ["API cloud", "supportsCloudApi"],
] as const;

/**
 * Stands in for null or undefined alone, as `??` is used: an empty text from the record would be
 * shown as it is.
 */
const unknown = "Non renseigné";

export const IdentityTab = ({ device }: { device: WifiDevice }) => (
  <div className="grid @2xl:grid-cols-2 items-start gap-4">
    <Panel title="Identité technique">
      <DetailList
        details={[
          ["Identité", device.identity],
          ["Modèle", device.model ?? unknown],
          ["Numéro de série", device.serialNumber ?? unknown],
          ["Firmware", device.firmwareVersion ?? unknown],
          ["Architecture", device.architecture ?? unknown],
          ["Mode de connexion", wordOf(wifiConnectionModeWords, device.connectionMode)],
        ]}
      />
    </Panel>
    <Panel title="Capacités détectées">
      <Lines items={capabilities}>{([label, key]) => `${label}: ${device.capabilities[key] ? "oui" : "non"}`}</Lines>
    </Panel>
  </div>
);
