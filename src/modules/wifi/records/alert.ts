/*
 * Pairs the alert record with the French words for its status, severity and type. The record keeps
 * these three as plain strings, so a value missing from the tables still type-checks and whoever
 * displays it must cope.
 */
import type { Words } from "@/core/values/words";

export const wifiAlertStatusWords = { open: ["Ouverte", "warning"], resolved: ["Résolue", "good"] } satisfies Words;
export const wifiAlertSeverityWords = {
  critical: "Critique",
  warning: "Avertissement",
  info: "Information",
} satisfies Words;
export const wifiAlertTypeWords = {
  routerOffline: "Routeur hors ligne",
  internet: "Accès Internet",
  hotspot: "Hotspot",
  command: "Commande",
} satisfies Words;

export type WifiAlert = {
  alertId: number;
  title: string;
  alertType: string;
  severity: string;
  message: string;
  /** Any other than `resolved` counts as open. */
  status: string;
  detectedAt: string;
};
