/*
 * Shows where a computer's files are stored, in two tables: the watched folders, then the physical
 * disks. They rest on two different reports, the folders on the last scan and the disks on the
 * latest service report, so each has its own date and either can be missing while the other is
 * filled. Missing data ends in an empty state for the table concerned. For a disk, an unread
 * measure is worded as unavailable and is never shown as zero.
 */
import { HardDrive, HardDriveDownload } from "lucide-react";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { formatNumber } from "@/ui/format";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable } from "@/ui/table/FtTable";
import { diskHealthWords, sourceStateWords } from "../records/desktopWords";
import type { MediathequeDevice } from "../records/devices";
import { describeDiskReport } from "./reportFormats";
import { useReportTime } from "./useReportTime";

/** The path of a network folder has no space at which a line could break. */
const LongPath = ({ text }: { text: string }) => <span className="wrap-anywhere">{text}</span>;

/** The folders that the computer watches, and the health of its disks. */
export const DeviceStorage = ({ device: { latest, lastScan } }: { device: MediathequeDevice }) => {
  const formatReportTime = useReportTime();
  // A missing scan and a scan without a source list both become an empty list, so the table below
  // has a single empty case to handle.
  const sources = lastScan?.sources ?? [];
  // Taken from the latest report and not from the last scan, so disks can be listed before any
  // scan is confirmed.
  const disks = latest?.disks ?? [];
  // Sources are keyed by path and disks by id, so each must be unique within its list. In the type
  // column, every kind other than "network" is shown as local or USB.
  return (
    <section className="grid gap-4">
      <SectionHeader
        titre="Sources de stockage et santé matérielle"
        infos={
          lastScan
            ? `Dernière analyse des sources : ${formatReportTime(lastScan.observedAt)}. Les indicateurs SMART dépendent du matériel.`
            : "États transmis par le service Windows. Aucune synchronisation confirmée."
        }
      />
      <h3 className="font-semibold">Catalogues surveillés</h3>
      {sources.length === 0 ? (
        <EmptyState
          icon={HardDriveDownload}
          titre="Aucune source reçue"
          text="L’état des dossiers sera disponible après une synchronisation avec le nouveau service Windows."
        />
      ) : (
        <FtTable
          rows={sources}
          getRowKey={({ path }) => path}
          columns={[
            { key: "path", header: "Disque ou dossier", render: ({ path }) => <LongPath text={path} /> },
            { key: "kind", header: "Type", render: ({ kind }) => (kind === "network" ? "Réseau SMB" : "Local / USB") },
            {
              key: "state",
              header: "Disponibilité",
              label: "",
              render: ({ state }) => <StatusWord words={sourceStateWords} value={state} />,
            },
            { key: "error", header: "Diagnostic", render: ({ error }) => <LongPath text={error ?? "—"} /> },
          ]}
        />
      )}
      <div>
        <h3 className="font-semibold">Disques physiques</h3>
        <p className="text-muted">{describeDiskReport(latest?.disksObservedAt ?? null, formatReportTime)}</p>
      </div>
      {disks.length === 0 ? (
        <EmptyState
          icon={HardDrive}
          titre="Diagnostic matériel indisponible"
          text="Windows n’a pas encore transmis de disques physiques. Un NAS SMB nécessite son propre diagnostic SMART."
        />
      ) : (
        <FtTable
          rows={disks}
          getRowKey={({ id }) => id}
          columns={[
            { key: "name", header: "Disque", render: ({ name }) => name },
            { key: "technology", header: "Technologie", render: ({ technology }) => technology },
            {
              key: "provider",
              header: "Diagnostic",
              // Only "smartctl" is named as detailed SMART. Any other provider falls under Windows
              // Storage, so a new provider needs its own branch here.
              render: ({ provider }) => (provider === "smartctl" ? "SMART détaillé" : "Windows Storage"),
            },
            {
              key: "health",
              header: "État",
              label: "",
              render: ({ health }) => <StatusWord words={diskHealthWords} value={health} />,
            },
            {
              key: "temperature",
              header: "Température",
              // Compares with null because 0 is a valid reading: 0 gives "0 °C", where a plain
              // truth test would call it unavailable.
              render: ({ temperatureC }) => (temperatureC === null ? "Non disponible" : `${temperatureC} °C`),
            },
            {
              key: "wear",
              header: "Usure",
              // Same rule for wear, where 0 % is what an unworn disk can report.
              render: ({ wearPercent }) => (wearPercent === null ? "Non disponible" : `${wearPercent} %`),
            },
            {
              key: "hours",
              header: "Heures actives",
              // Hours can run to many digits, so they go through the number formatter, and 0 is
              // again kept apart from null.
              render: ({ powerOnHours }) => (powerOnHours === null ? "Non disponible" : formatNumber(powerOnHours)),
            },
          ]}
        />
      )}
      <p className="text-muted text-sm">
        Une absence de données SMART ne prouve pas qu’un disque est sain. Les disques d’un NAS ne sont pas interrogés à
        travers SMB.
      </p>
    </section>
  );
};
