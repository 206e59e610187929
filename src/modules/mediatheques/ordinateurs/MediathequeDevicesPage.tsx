/*
 * Lists the connected computers, each as a link to its own page, with an empty state when there
 * are none. The link carries "view=files", which matches a key in the views of the device page and
 * makes it open on the scanned files. Without that parameter the page would show the status and
 * the menu with no view selected. The device id serves both as list key and as the last part of
 * the path.
 */
import { Monitor, MonitorOff } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useDevices } from "./useDevices";

/** Leads to the page of each computer. */
const MediathequeDevicesPage = () => (
  <PageHeader titre="Logiciels connectés" infos="Choisissez l’ordinateur à suivre.">
    <QueryView
      query={useDevices()}
      loading="Chargement des logiciels connectés"
      empty={
        <EmptyState
          icon={MonitorOff}
          titre="Aucun logiciel connecté"
          text="Connectez le service Windows d’un ordinateur de la médiathèque pour le suivre ici."
        />
      }
    >
      {(devices) => (
        <ul className="card divide-y divide-line p-0">
          {devices.map(({ deviceId, label }) => (
            <li key={deviceId}>
              <WorkspaceLink
                href={`/espace/mediatheques/logiciels/${deviceId}?view=files`}
                className="flex min-h-12 items-center gap-3 px-4 py-2 font-semibold hover:bg-accent-soft"
              >
                <Monitor size={20} strokeWidth={1.75} className="text-muted" aria-hidden />
                {label}
              </WorkspaceLink>
            </li>
          ))}
        </ul>
      )}
    </QueryView>
  </PageHeader>
);

export default MediathequeDevicesPage;
