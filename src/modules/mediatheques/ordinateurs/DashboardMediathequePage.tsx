/*
 * Shows the activity of one connected device at a time. The page loads the list of devices and,
 * once it is there, hands it to a dashboard that picks one and loads its details for the charts.
 * Each of the two loads has its own skeleton and error text, so a device that fails to load leaves
 * the selector usable and another can be chosen.
 */
import { MonitorOff } from "lucide-react";
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { DashboardSkeleton } from "@/ui/dashboard/DashboardSkeleton";
import { OperationalChartPanel } from "@/ui/dashboard/OperationalChartPanel";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { Select } from "@/ui/inputs/Select";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { DeviceCharts } from "./DeviceCharts";
import { useDevice } from "./useDevice";
import { useDevices } from "./useDevices";

const DashboardMediathequePage = () => {
  const devices = useDevices();
  return (
    <PageHeader
      titre="Suivi de la médiathèque"
      infos="Suivez l’inventaire, les analyses de fichiers et l’évolution des contenus de vos logiciels connectés."
    >
      <QueryView
        query={devices}
        loading="Chargement du tableau de bord Médiathèques"
        skeleton={<DashboardSkeleton />}
        errorTitle="Tableau de bord indisponible"
        failure={() => "Impossible de charger les logiciels connectés de cet espace."}
        empty={
          <EmptyState
            icon={MonitorOff}
            titre="Aucun logiciel connecté"
            text="Connectez le service Windows d’un ordinateur de la médiathèque pour suivre son activité ici."
          />
        }
      >
        {(offered) => <DeviceDashboard devices={offered} />}
      </QueryView>
    </PageHeader>
  );
};

/**
 * Mounted once the list has loaded, and keeps the choice of device in its own state. Leaving the
 * page therefore forgets it.
 */
const DeviceDashboard = ({ devices }: { devices: { deviceId: string; label: string }[] }) => {
  // Null until the person chooses, which lets the first device of the list be shown without
  // storing it as a choice.
  const [chosenId, setChosenId] = useState<string | null>(null);
  // Derived on each render instead of stored, so that a chosen device that leaves the list gives
  // way to the first one. With devices A and B and B chosen, a reload that returns only A shows A;
  // should B come back, it is shown again.
  const shown = devices.find(({ deviceId }) => deviceId === chosenId) ?? devices[0];
  // An empty list leaves nothing to show, and the hook then gets null in place of an id. Otherwise
  // it follows the selector: the id changes with the choice, and the charts below with it.
  const device = useDevice(shown?.deviceId ?? null);
  return (
    <div className="grid gap-4">
      <OperationalChartPanel
        title="Logiciel suivi"
        description="Choisissez l’ordinateur dont vous voulez consulter l’activité."
      >
        <div className="flex flex-wrap items-end gap-3 *:first:max-w-sm *:first:flex-1">
          <Select
            id="mediatheque-dashboard-device"
            mode="label"
            label="Logiciel suivi"
            value={shown?.deviceId}
            options={devices.map(({ deviceId, label }) => ({ value: deviceId, label }))}
            onChange={setChosenId}
          />
          <WorkspaceLink href={`/espace/mediatheques/logiciels/${shown?.deviceId}?view=files`} className="btn-blanc">
            Ouvrir le suivi
          </WorkspaceLink>
        </div>
      </OperationalChartPanel>
      <QueryView
        query={device}
        loading="Chargement des graphiques de la médiathèque"
        skeleton={<DashboardSkeleton />}
        errorTitle="Graphiques indisponibles"
        failure={() =>
          "Le suivi de cet ordinateur est inaccessible. Vérifiez votre accès ou sélectionnez un autre logiciel."
        }
      >
        {(data) => <DeviceCharts device={data} />}
      </QueryView>
    </div>
  );
};

export default DashboardMediathequePage;
