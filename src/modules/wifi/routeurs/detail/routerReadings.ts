/*
 * Turns raw router telemetry into bounded percentages and short French texts, and picks the later
 * of two readings. These are pure functions without shared state beyond one number formatter.
 */
import type { WifiLiveClient, WifiRouterTelemetry } from "../../records/events";
import { formatRates } from "../../suivi/sessionFormats";

export const clampPercent = (percent: number) => Math.min(100, Math.max(0, percent));

/**
 * With 300 free of 1000 the result is 70. A total of 0, as from a router that reports none, gives
 * 0 rather than NaN.
 */
export const usedPercent = (free: number, total: number) =>
  total > 0 ? clampPercent(Math.round(((total - free) / total) * 100)) : 0;

const megabytes = new Intl.NumberFormat("fr-MG", { style: "unit", unit: "megabyte", maximumFractionDigits: 1 });

export const formatMegabytes = (bytes: number) =>
  Number.isFinite(bytes) ? megabytes.format(bytes / 1_048_576) : "Non disponible";

export const formatUptime = (seconds: number) => {
  const days = Math.floor(seconds / 86_400);
  // The remainder drops the hours already counted as days: 90,061 seconds are 25 hours, shown as
  // "1j 1h".
  const hours = Math.floor(seconds / 3600) % 24;
  const minutes = Math.floor(seconds / 60) % 60;
  // From one day on, minutes are left out.
  if (days > 0) return `${days}j ${hours}h`;
  return hours > 0 ? `${hours}h ${minutes}min` : `${minutes}min`;
};

/** Readings may arrive out of order. At an equal time the first stays. */
export const newestReading = <Reading extends Pick<WifiRouterTelemetry, "observedAt">>(
  held: Reading | null,
  next: Reading,
) => (held && Date.parse(held.observedAt) >= Date.parse(next.observedAt) ? held : next);

/**
 * The name falls back from hostname to MAC to IP, and `||` skips empty texts too. A signal of 0 is
 * kept, as the test is on the type.
 */
export const describeClient = (client: WifiLiveClient, sessionSeconds: number) =>
  [
    client.clientHostname || client.clientMac || client.clientIp || "Client inconnu",
    client.clientIp || "IP inconnue",
    formatMegabytes(client.inputBytes + client.outputBytes),
    `${Math.round(sessionSeconds / 60)} min`,
    formatRates(client.downloadBitsPerSecond, client.uploadBitsPerSecond),
    ...(typeof client.signalDbm === "number" ? [`${client.signalDbm} dBm`] : []),
  ].join(" · ");
