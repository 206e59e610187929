import { formatDateTime } from "@/ui/format";
import type { WifiLiveClient } from "../records/events";

export const formatTraffic = ({ inputBytes, outputBytes }: Pick<WifiLiveClient, "inputBytes" | "outputBytes">) => {
  const bytes = inputBytes + outputBytes;
  if (bytes < 1e6) return `${(bytes / 1e3).toFixed(1)} Ko`;
  return bytes < 1e9 ? `${(bytes / 1e6).toFixed(1)} Mo` : `${(bytes / 1e9).toFixed(1)} Go`;
};

export const formatSessionLength = (seconds: number | null) =>
  seconds === null ? "Illimitée" : `${Math.round(seconds / 60)} min`;

const formatRate = (bitsPerSecond: number | null) => {
  if (bitsPerSecond === null) return "—";
  if (bitsPerSecond < 1e3) return `${Math.round(bitsPerSecond)}\u00a0bit/s`;
  if (bitsPerSecond < 1e6) return `${(bitsPerSecond / 1e3).toFixed(1)}\u00a0Kbit/s`;
  return `${(bitsPerSecond / 1e6).toFixed(1)}\u00a0Mbit/s`;
};

/** A line never breaks between an arrow, its rate and its unit. */
export const formatRates = (down: number | null, up: number | null) =>
  `↓\u00a0${formatRate(down)} · ↑\u00a0${formatRate(up)}`;

type RadioFigures = Pick<WifiLiveClient, "wifiTxBitsPerSecond" | "wifiRxBitsPerSecond" | "signalDbm">;

export const formatRadioLink = ({ wifiTxBitsPerSecond: down, wifiRxBitsPerSecond: up, signalDbm }: RadioFigures) => {
  if (signalDbm !== null) return `${formatRates(down, up)} · ${signalDbm}\u00a0dBm`;
  return down === null && up === null ? "—" : formatRates(down, up);
};

export const formatMoment = (moment: string | null) =>
  moment === null ? "Non déclenché" : formatDateTime(moment, { dateStyle: "short" });
