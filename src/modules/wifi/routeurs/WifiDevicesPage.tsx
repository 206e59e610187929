/*
 * Lists the Wi‑Fi devices of the site named in the route, with a search field, a menu of actions
 * on each row and a button to add a router. The device query feeds the table, and the search text,
 * kept in the URL, narrows the loaded rows in the page without a new request. Device operation
 * events raise toasts and reload the query, so the state column follows the routers. Choosing to
 * configure from a row's menu puts that device in local state, which opens the configuration modal
 * beside the list.
 */
import { Plus, Router } from "lucide-react";
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { searchRows } from "@/core/values/searchRows";
import { wordOf } from "@/core/values/words";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { showToast } from "@/ui/toasts/showToast";
import { WifiRouterConfigurationModal } from "../forfaits/WifiRouterConfigurationModal";
import { useWifiEvent } from "../live/useWifiEvent";
import { type WifiDevice, wifiDeviceStateWords, wifiDeviceTypeWords, wifiProviderWords } from "../records/device";
import { useWifiRouteId } from "../useWifiRouteId";
import { Moment } from "../widgets/Moment";
import { useWifiDevices } from "../wifiQueries";
import { DeviceMenu } from "./DeviceMenu";
import { operationLabel, shownState } from "./deviceOperations";

/**
 * This and typeOf serve both the table cells and the search, so that a search matches the word
 * shown in the column rather than the stored code.
 */
const providerOf = ({ providerCode }: WifiDevice) => wordOf(wifiProviderWords, providerCode);
const typeOf = ({ deviceType }: WifiDevice) => wordOf(wifiDeviceTypeWords, deviceType);

const WifiDevicesPage = () => {
  const may = useMay();
  const siteId = useWifiRouteId("siteId");
  const devices = useWifiDevices(siteId);
  // A status other than "running" and "succeeded" gives no toast here, yet the list is still
  // reloaded, because the refetch stands outside both conditions.
  useWifiEvent("wifi:deviceOperation", ({ operation, status }) => {
    if (status === "running") showToast("info", `${operationLabel(operation)} en cours.`);
    if (status === "succeeded") showToast("success", `${operationLabel(operation)} terminée.`);
    devices.refetch();
  });

  const router = useWorkspaceRouter();
  const { search, setSearch } = useListState({ inUrl: true });
  // Null keeps the modal unmounted. The whole device is held, not just its id, because the modal
  // also takes the name.
  const [configured, setConfigured] = useState<WifiDevice | null>(null);
  // Base of the row links and of the creation page, so both stay within the current site.
  const path = `/espace/wifi/sites/${siteId}/devices`;

  const columns: FtTableColumn<WifiDevice>[] = [
    {
      key: "name",
      header: "Équipement",
      render: ({ deviceId, name }) => (
        <WorkspaceLink href={`${path}/${deviceId}`} className="font-semibold hover:underline">
          {name}
        </WorkspaceLink>
      ),
    },
    { key: "provider", header: "Fournisseur", label: "", render: providerOf },
    { key: "type", header: "Type", label: "", render: typeOf },
    { key: "model", header: "Modèle", label: "", render: ({ model }) => model },
    {
      key: "state",
      header: "État",
      // shownState puts an operation under way before the lifecycle and presence, provided the
      // operation has a word in wifiDeviceStateWords.
      render: (device) => <StatusWord words={wifiDeviceStateWords} value={shownState(device)} />,
    },
    {
      key: "lastSeen",
      header: "Dernière connexion",
      render: ({ lastSeenAt }) => <Moment at={lastSeenAt} empty="Jamais" />,
    },
    {
      key: "actions",
      header: "Actions",
      render: (device) => <DeviceMenu siteId={siteId} device={device} onConfigure={() => setConfigured(device)} />,
    },
  ];

  // Without the permission this is `false`, which React renders as nothing. The same value goes to
  // the header and to the empty state, so the two places can't disagree.
  const newButton = may("wifi.settings.manage") && (
    <Button look="main" icon={Plus} onClick={() => router.push(`${path}/new?fresh=1`)}>
      <ShortLabel>Nouveau routeur</ShortLabel>
    </Button>
  );
  return (
    <PageHeader
      titre="Routeurs Wi‑Fi"
      infos="Consultez vos routeurs, vérifiez leur état et accédez à leurs réglages."
      action={newButton}
      actionApresMenu
    >
      <div className="flex flex-col gap-4">
        <SmartInput placeholder="Rechercher un équipement" value={search} onSearchChange={setSearch} />
        <QueryView
          query={devices}
          loading="Chargement des équipements Wi-Fi"
          errorTitle="Chargement des équipements Wi‑Fi impossible"
        >
          {(all) => {
            // The identity is searched although it has no column, so a row can match on text that
            // isn't in the table. The model has a column but takes no part in the search.
            const rows = searchRows(all, search, (row) => [row.name, row.identity, providerOf(row), typeOf(row)]);
            if (rows.length > 0)
              return <FtTable rows={rows} columns={columns} getRowKey={({ deviceId }) => deviceId} />;
            // Reached both when the site has no device and when the search matches none; isSearch
            // tells the empty state which of the two it is.
            return (
              <EmptyState
                isSearch={Boolean(search)}
                icon={Router}
                isAllowed={may("wifi.settings.manage")}
                titre="Aucun équipement Wi‑Fi"
                text="Ajoutez un routeur MikroTik à ce site. Brevantil choisira la méthode de connexion adaptée et vous indiquera la commande à exécuter."
                action={newButton}
              />
            );
          }}
        </QueryView>
      </div>
      {configured && (
        <WifiRouterConfigurationModal
          open
          siteId={siteId}
          deviceId={configured.deviceId}
          deviceName={configured.name}
          onClose={() => setConfigured(null)}
        />
      )}
    </PageHeader>
  );
};

export default WifiDevicesPage;
