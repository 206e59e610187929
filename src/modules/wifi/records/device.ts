import type { Words } from "@/core/values/words";

/** Beside the state of a router, what it is doing. */
export const wifiDeviceStateWords = {
  online: ["En ligne", "good"],
  offline: ["Hors ligne", "bad"],
  unknown: ["Inconnu", "warning"],
  provisioning: ["En installation", "info"],
  disabled: "Désactivé",
  test: ["Test en cours", "info"],
  discover: ["Découverte en cours", "info"],
  synchronize: ["Synchronisation en cours", "info"],
} satisfies Words;

export const wifiProviderWords = { mikrotik: "MikroTik" } satisfies Words;
export const wifiDeviceTypeWords = { router: "Routeur" } satisfies Words;
export const wifiConnectionModeWords = { wireguard: "WireGuard" } satisfies Words;

export type WifiPresenceStatus = "online" | "offline" | "unknown";
export type WifiDevicePresence = { status: WifiPresenceStatus; observedAt: string | null };

/** `test`, `discover` or `synchronize`; `running`, then `succeeded` or a failure. Other words may come. */
export type WifiDeviceOperation = { operation: string; status: string };

export type WifiDeviceCapabilities = {
  supportsCaptivePortal: boolean;
  supportsRadius: boolean;
  supportsLocalUsers: boolean;
  supportsRateLimit: boolean;
  supportsDataQuota: boolean;
  supportsSessionTimeout: boolean;
  supportsConcurrentDevices: boolean;
  supportsLiveSessions: boolean;
  supportsRemoteDisconnect: boolean;
  supportsWireguard: boolean;
  supportsCloudApi: boolean;
  supportsVirtualAccessPoints: boolean;
  wirelessRadioInterfaces: string[];
};

export type WifiDevice = {
  deviceId: number;
  name: string;
  /** The router’s own system identity. */
  identity: string;
  providerCode: string;
  deviceType: string;
  model: string | null;
  serialNumber: string | null;
  firmwareVersion: string | null;
  architecture: string | null;
  connectionMode: string;
  /** `provisioning`, `active` or `disabled`. Other words are shown as they come. */
  lifecycleStatus: string;
  presence: WifiDevicePresence;
  lastSeenAt: string | null;
  /** A code for `wifiErrorMessage`. */
  lastError: string | null;
  /** Null when nothing runs. */
  operation: WifiDeviceOperation | null;
  capabilities: WifiDeviceCapabilities;
};

/** A router in service shows its presence; any other, why it isn’t in service. */
export const wifiDeviceState = (lifecycleStatus: string, presenceStatus: string) =>
  lifecycleStatus === "active" ? presenceStatus : lifecycleStatus;

export const isDeviceOnline = ({ lifecycleStatus, presence }: Pick<WifiDevice, "lifecycleStatus" | "presence">) =>
  wifiDeviceState(lifecycleStatus, presence.status) === "online";

export const wifiHealthWords = {
  healthy: ["Opérationnel", "good"],
  degraded: ["Dégradé", "warning"],
  down: ["En panne", "bad"],
  unknown: ["Inconnu", "warning"],
} satisfies Words;

export type WifiDeviceHealth = {
  overall: string;
  components: { component: string; state: string; message: string }[];
};

export const wifiCommandTypeWords = {
  test: "Test de l’accès",
  discover: "Découverte du routeur",
  synchronize: "Synchronisation du routeur",
} satisfies Words;
export const wifiCommandStatusWords = {
  pending: ["En attente", "info"],
  running: ["En cours", "info"],
  succeeded: ["Réussie", "good"],
  failed: ["En échec", "bad"],
  cancelled: "Annulée",
} satisfies Words;

export type WifiCommand = { commandId: number; commandType: string; status: string; lastError: string | null };
