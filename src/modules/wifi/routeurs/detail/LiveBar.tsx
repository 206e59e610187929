/*
 * Shows a router's load, memory, storage and uptime as they arrive by telemetry events. Each event
 * for this device goes through newestReading into local state, and metricsOf turns the held
 * reading into four figures. Until a first reading comes, the same four places show a dash, while
 * the status word comes from the device record and not from telemetry.
 */
import { useState } from "react";
import { ProgressBar } from "@/ui/feedback/ProgressBar";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { useWifiEvent } from "../../live/useWifiEvent";
import { type WifiDevice, wifiDeviceStateWords } from "../../records/device";
import type { WifiRouterTelemetry } from "../../records/events";
import { Moment } from "../../widgets/Moment";
import { clampPercent, formatMegabytes, formatUptime, newestReading, usedPercent } from "./routerReadings";

/**
 * `percent` fills the bar and `hint` is the small line below; both are left out where a figure has
 * none.
 */
type Metric = { value: string; hint?: string; percent?: number };

/**
 * Gives the display order and, through the Record type of metricsOf, the keys that must be filled:
 * adding a label without its metric fails to compile.
 */
const labels = ["CPU", "RAM", "Stockage", "Uptime"] as const;

/**
 * The router reports free space but the figure shows used space: 256 free out of 1024 gives "75
 * %", with the free amount as the hint.
 */
const usage = (free: number, total: number): Metric => {
  const percent = usedPercent(free, total);
  return { value: `${percent} %`, hint: `${formatMegabytes(free)} libres`, percent };
};

/**
 * The CPU text keeps the reported number while its bar is clamped: a load of 104 would read "104
 * %" over a bar at 100.
 */
const metricsOf = (reading: WifiRouterTelemetry): Record<(typeof labels)[number], Metric> => ({
  CPU: { value: `${reading.cpuLoadPercent} %`, percent: clampPercent(reading.cpuLoadPercent) },
  RAM: usage(reading.freeMemoryBytes, reading.totalMemoryBytes),
  Stockage: usage(reading.freeStorageBytes, reading.totalStorageBytes),
  Uptime: { value: formatUptime(reading.uptimeSeconds), hint: "Depuis le dernier redémarrage" },
});

export const LiveBar = ({ device: { deviceId, presence } }: { device: WifiDevice }) => {
  const [reading, setReading] = useState<WifiRouterTelemetry | null>(null);
  useWifiEvent("wifi:routerTelemetry", (event) => {
    // Events of other routers are ignored. The updater form compares with the latest held reading
    // even when several events come before the next render.
    if (event.deviceId === deviceId) setReading((held) => newestReading(held, event));
  });
  const metrics = reading && metricsOf(reading);

  return (
    <section aria-label="État temps réel du routeur" className="card flex flex-col gap-3">
      <header className="flex items-start justify-between gap-3">
        <div>
          <h2 className="font-semibold text-lg">Temps réel</h2>
          <p className="text-muted text-sm">
            {reading ? (
              <>
                Mis à jour <Moment at={reading.observedAt} />
              </>
            ) : (
              "En attente de la télémétrie MQTT"
            )}
          </p>
        </div>
        <StatusWord words={wifiDeviceStateWords} value={presence.status} />
      </header>
      {!reading && (
        <p role="status" className="sr-only">
          Réception des métriques du routeur
        </p>
      )}
      {/* The figures’ places are kept until the first reading, so that nothing jumps when it comes. */}
      <div className="grid @2xl:grid-cols-4 grid-cols-2 gap-x-6 gap-y-3">
        {labels.map((label) => {
          // With no reading yet, percent and hint are undefined, so the bar stands at 0 and no
          // hint is drawn.
          const { value, hint, percent }: Metric = metrics?.[label] ?? { value: "—" };
          return (
            <div key={label} className="flex min-h-18 flex-col gap-1">
              <p className="flex items-baseline justify-between gap-2">
                <span className="text-muted text-sm">{label}</span>
                <strong className="font-semibold text-xl tabular-nums">{value}</strong>
              </p>
              {label !== "Uptime" && <ProgressBar label={label} percent={percent ?? 0} />}
              {hint && <p className="text-muted text-sm tabular-nums">{hint}</p>}
            </div>
          );
        })}
      </div>
    </section>
  );
};
