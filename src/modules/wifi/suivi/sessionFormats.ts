/*
 * Turns the raw bytes, seconds and bit rates of sessions into short French texts for the live list
 * and the history.
 */
import { formatBytes, formatNumber } from "@/ui/format";
import type { WifiLiveClient } from "../records/events";

export const formatTraffic = ({ inputBytes, outputBytes }: Pick<WifiLiveClient, "inputBytes" | "outputBytes">) =>
  formatBytes(inputBytes + outputBytes, 1000);

/**
 * Null means no limit, not an unknown length. Minutes are rounded: 89 s gives "1 min", 90 s gives
 * "2 min".
 */
export const formatSessionLength = (seconds: number | null) =>
  seconds === null ? "Illimitée" : `${Math.round(seconds / 60)} min`;

const oneDecimal = (value: number) => formatNumber(Math.round(value * 10) / 10);

/**
 * Steps are decimal: 999 stays in bit/s, 1500 becomes "1,5 Kbit/s".
 */
const formatRate = (bitsPerSecond: number | null) => {
  if (bitsPerSecond === null) return "—";
  if (bitsPerSecond < 1e3) return `${Math.round(bitsPerSecond)}\u00a0bit/s`;
  if (bitsPerSecond < 1e6) return `${oneDecimal(bitsPerSecond / 1e3)}\u00a0Kbit/s`;
  return `${oneDecimal(bitsPerSecond / 1e6)}\u00a0Mbit/s`;
};

/** A line never breaks between an arrow, its rate and its unit. */
export const formatRates = (down: number | null, up: number | null) =>
  `↓\u00a0${formatRate(down)}\u00a0· ↑\u00a0${formatRate(up)}`;

type RadioFigures = Pick<WifiLiveClient, "wifiTxBitsPerSecond" | "wifiRxBitsPerSecond" | "signalDbm">;

export const formatRadioLink = ({ wifiTxBitsPerSecond: down, wifiRxBitsPerSecond: up, signalDbm }: RadioFigures) => {
  // A known signal is shown even without rates, which then read "—".
  if (signalDbm !== null) return `${formatRates(down, up)} · ${signalDbm}\u00a0dBm`;
  return down === null && up === null ? "—" : formatRates(down, up);
};
