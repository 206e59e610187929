/*
 * Sums up the state of one computer: its connection, the state of its service, the dates of its
 * reports and any trouble with its sources. The badge and the state come from the device record,
 * while the live notice depends on a flag given by the parent. The count of unavailable sources is
 * used twice, for the warning and for the wording of the idle state, so both follow the same rule.
 */
import { wordOf } from "@/core/values/words";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { serviceStateWords } from "../records/desktopWords";
import type { MediathequeDevice } from "../records/devices";
import { useReportTime } from "./useReportTime";

/**
 * isLive concerns this page's own updates, and device.connected the service on the computer.
 * Either can be true without the other.
 */
type DeviceStatusProps = { device: MediathequeDevice; isLive: boolean };

export const DeviceStatus = ({ device, isLive }: DeviceStatusProps) => {
  const { connected, latest, inventoryUpdatedAt } = device;
  const formatReportTime = useReportTime();
  const unavailable = countUnavailableSources(device);
  // The const assertion keeps each entry a pair of label and value. The label also serves as React
  // key, so no two facts may share one.
  const facts = [
    ["Version du service Windows", latest?.serviceVersion ?? "Non transmise"],
    ["Dernier compte rendu", latest ? formatReportTime(latest.receivedAt) : "Pas encore reçu"],
    ["Inventaire confirmé", inventoryUpdatedAt ? formatReportTime(inventoryUpdatedAt) : "Pas encore reçu"],
  ] as const;
  return (
    <section className="card grid gap-2">
      <div className="flex flex-wrap items-center gap-x-3 gap-y-1">
        <StatusBadge tone={connected ? "good" : "neutral"}>
          {connected ? "Service connecté" : "Service déconnecté"}
        </StatusBadge>
        <strong className="font-semibold">{describeState(device)}</strong>
      </div>
      <dl className="flex flex-wrap gap-x-6 gap-y-1 text-sm">
        {facts.map(([label, value]) => (
          <div key={label} className="flex flex-wrap gap-x-1.5">
            <dt className="text-muted">{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <p role="status" className="text-muted text-sm">
        {isLive
          ? "Suivi en direct · actualisation automatique"
          : "Suivi en direct interrompu · les données affichées datent de la dernière actualisation"}
      </p>
      {latest?.error && (
        <div role="alert" className="rounded-control bg-danger-soft p-3 text-danger">
          <strong className="font-semibold">La synchronisation nécessite votre attention</strong>
          <p>{latest.error}</p>
        </div>
      )}
      {unavailable > 0 && (
        <p role="status" className="rounded-control bg-warning-soft p-3 text-warning">
          {unavailable} source(s) indisponible(s) ou analysée(s) partiellement lors de la dernière synchronisation. Les
          suppressions d’inventaire sont suspendues jusqu’au rétablissement de tous les supports.
        </p>
      )}
    </section>
  );
};

/**
 * Every state other than "ready" counts, so three sources with two ready give 1. Without a scan or
 * a source list the result is 0, which means that nothing is reported and not that all sources are
 * ready.
 */
const countUnavailableSources = ({ lastScan }: MediathequeDevice) =>
  lastScan?.sources?.filter(({ state }) => state !== "ready").length ?? 0;

/**
 * The latest report must exist before its state is read.
 */
const describeState = (device: MediathequeDevice) => {
  if (!device.latest) return "En attente du premier compte rendu";
  const { state } = device.latest;
  // An idle service would look finished although a source was missing from its last scan, so that
  // case gets its own sentence. Other states keep their usual words, and the warning still shows
  // the count.
  if (state === "idle" && countUnavailableSources(device) > 0)
    return "Synchronisation partielle : certaines sources restent indisponibles";
  return wordOf(serviceStateWords, state);
};
