/*
 * Describes a client's Wi-Fi session, a page of such sessions and the French words for their
 * statuses. The status type is taken from the keys of the words, so a status exists in the type
 * once it has a label.
 */
import type { Words } from "@/core/values/words";

export const wifiSessionStatusLabels = {
  active: ["Active", "info"],
  disconnected: "Déconnectée",
  expired: "Expirée",
  quotaReached: "Quota atteint",
  timeout: "Temps écoulé",
  failed: ["Échouée", "bad"],
} satisfies Words;
export type WifiSessionStatus = keyof typeof wifiSessionStatusLabels;

export type WifiSession = {
  sessionId: number;
  clientHostname: string | null;
  clientMac: string | null;
  clientIp: string | null;
  startedAt: string | null;
  sessionSeconds: number | null;
  /** From the client to the router. */
  inputBytes: number;
  outputBytes: number;
  status: WifiSessionStatus;
};

export type WifiSessionPage = { items: WifiSession[]; hasNext: boolean };
