/*
 * Page of a single computer: it reads the id from the route, loads the device, and shows its
 * status above a menu of views. The chosen view lives in the URL, so a link can open a given tab
 * and a reload keeps it. One loaded record feeds the status and most views, while the transfers
 * view receives only the id.
 */
import { MonitorOff } from "lucide-react";
import { useWorkspaceParams } from "@/core/navigation/workspaceNavigation";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { Menu } from "@/ui/menu/Menu";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { Transfers } from "../transferts/Transfers";
import { DeviceEvents } from "./DeviceEvents";
import { DeviceFiles } from "./DeviceFiles";
import { DeviceInventory } from "./DeviceInventory";
import { DeviceStatus } from "./DeviceStatus";
import { DeviceStorage } from "./DeviceStorage";
import { useDevice } from "./useDevice";
import { useIsLive } from "./useIsLive";

/**
 * The keys are the values of "view" in the URL, so renaming one breaks links that carry it. A null
 * View marks the tab that takes an id and not a device record, and is drawn apart below.
 */
const views = [
  { key: "files", label: "Fichiers analysés", View: DeviceFiles },
  { key: "inventory", label: "Contenus disponibles", View: DeviceInventory },
  { key: "events", label: "Journal", View: DeviceEvents },
  { key: "transfers", label: "Supports et transferts", View: null },
  { key: "storage", label: "Stockage et santé", View: DeviceStorage },
];

const uuid = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;

const unreachable = "Vérifiez votre connexion et votre accès à cet ordinateur, puis réessayez avec Actualiser.";

const MediathequeDevicePage = () => {
  const { deviceId = "" } = useWorkspaceParams();
  // Accepts an id in the 8-4-4-4-12 hexadecimal form in either case and lowers it, so both
  // spellings lead to one id. Anything else becomes null, and the page then shows the not-found
  // state in place of the query.
  const id = uuid.test(deviceId) ? deviceId.toLowerCase() : null;
  // Hooks must run on every render, so this one is called with null too and cannot be skipped for
  // a malformed id.
  const device = useDevice(id);
  useToastFeedback({
    error: device.error && getErrorMessage(device.error, "Le suivi de cet ordinateur est inaccessible."),
  });
  const isLive = useIsLive(device.refetch);
  const { filter, setFilters } = useListState<"view">({ inUrl: true });
  // A missing or unknown key leaves this undefined: no tab is active and nothing is drawn under
  // the menu, but the status stays.
  const view = views.find(({ key }) => key === filter("view"));

  return (
    <PageHeader
      titre={device.data?.label ?? "Suivi de l’ordinateur"}
      infos="État du service, analyses des dossiers et contenus disponibles."
      backHref="/espace/mediatheques/logiciels"
    >
      {id ? (
        <QueryView
          query={device}
          loading="Chargement du suivi de l’ordinateur"
          errorTitle="Suivi inaccessible"
          failure={() => unreachable}
          retryLabel="Actualiser"
        >
          {(data) => (
            <div className="grid gap-4">
              <DeviceStatus device={data} isLive={isLive} />
              <Menu
                embedded
                position="gauche"
                tabs={views.map(({ key, label }) => ({
                  key,
                  label,
                  alwaysVisible: key === view?.key,
                  active: key === view?.key,
                  onClick: () => setFilters({ view: key }),
                }))}
              />
              {view && (view.View ? <view.View device={data} /> : <Transfers pcId={id} />)}
            </div>
          )}
        </QueryView>
      ) : (
        <EmptyState
          icon={MonitorOff}
          titre="Ordinateur introuvable"
          text="Revenez aux logiciels et sélectionnez l’ordinateur à suivre."
        />
      )}
    </PageHeader>
  );
};

export default MediathequeDevicePage;
