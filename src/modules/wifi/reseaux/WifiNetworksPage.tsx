/*
 * Lists the Wi-Fi networks found on a site's routers, with a search, and lets those who may manage
 * the settings adopt, create or edit them. Networks and routers are read separately and merged
 * into one query state, so the table waits for both. Adoption runs straight from a row's menu,
 * while creation and editing go through `NetworkModal`, opened by the `dialog` state. Both routes
 * invalidate the site's networks, which the `wifi:networkChanged` event also refreshes.
 */
import { Plus, Wifi } from "lucide-react";
import { useState } from "react";
import { searchRows } from "@/core/values/searchRows";
import { wordOf } from "@/core/values/words";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { MenuModal } from "@/ui/menu/MenuModal";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { type WifiNetwork, wifiAccessWords, wifiSecurityWords } from "../records/network";
import { useWifiResource } from "../useWifiResource";
import { useWifiRouteId } from "../useWifiRouteId";
import { ActiveBadge } from "../widgets/ActiveBadge";
import { FailureBanner } from "../widgets/FailureBanner";
import { wifiApi } from "../wifiApi";
import { useWifiDevices, wifiWriteFailure } from "../wifiQueries";
import { NetworkModal } from "./NetworkModal";

/**
 * The router may report a mode that the words don't cover; it then reads “Inconnue” instead of
 * being looked up.
 */
const securityOf = ({ securityMode }: WifiNetwork) =>
  securityMode in wifiSecurityWords ? wordOf(wifiSecurityWords, securityMode) : "Inconnue";
/**
 * The access mode counts only once a network is managed: before that, the text is “Non géré”
 * whatever the mode says.
 */
const accessOf = ({ managed, accessMode }: WifiNetwork) => (managed ? wordOf(wifiAccessWords, accessMode) : "Non géré");

/**
 * What every reader of the page sees; the actions column is added at render time for those who may
 * manage.
 */
const columns: FtTableColumn<WifiNetwork>[] = [
  {
    key: "ssid",
    header: "SSID",
    // The interface name stands under the SSID because several networks can share an SSID, or have
    // an empty one.
    render: ({ ssid, providerInterfaceName }) => (
      <>
        <strong className="block font-semibold">{ssid || "(SSID vide)"}</strong>
        <span className="font-normal text-muted text-sm">{providerInterfaceName}</span>
      </>
    ),
  },
  { key: "router", header: "Routeur", label: "", render: ({ deviceName }) => deviceName },
  {
    key: "stack",
    header: "Pile",
    label: "",
    // Any stack other than `wifi` is shown as “Wireless”.
    render: ({ providerStack }) => (providerStack === "wifi" ? "WiFi" : "Wireless"),
  },
  { key: "radio", header: "Radio", label: "", render: ({ band, frequency }) => band ?? frequency ?? "Automatique" },
  { key: "security", header: "Sécurité", label: "", render: securityOf },
  { key: "access", header: "Accès", label: "", render: accessOf },
  { key: "state", header: "État", render: ({ enabled }) => <ActiveBadge active={enabled} /> },
];

/**
 * A network without an id is identified by its router and interface: router 7 and interface
 * `wlan1` give `7:wlan1`. The interface alone wouldn't do, since two routers can use the same
 * name.
 */
const keyOf = ({ networkId, deviceId, providerInterfaceName }: WifiNetwork) =>
  networkId ?? `${deviceId}:${providerInterfaceName}`;

/**
 * Security and access are searched by the words on screen, not by their codes, so “Non géré” finds
 * the networks still to adopt. The stack, radio and state columns aren't searched.
 */
const searchedTexts = (row: WifiNetwork) => [
  row.deviceName,
  row.ssid,
  row.providerInterfaceName,
  securityOf(row),
  accessOf(row),
];

const WifiNetworksPage = () => {
  const may = useMay();
  const mayManage = may("wifi.settings.manage");
  const siteId = useWifiRouteId("siteId");
  const networks = useWifiResource(["networks", siteId], () => wifiApi.networks(siteId), {
    refreshOn: ["wifi:networkChanged"],
  });
  // Needed by the modal, which offers these routers for a new network.
  const devices = useWifiDevices(siteId);
  // The rows come from the networks alone, but a failure or a wait on the routers' side counts
  // too.
  const both = {
    data: networks.data,
    error: networks.error ?? devices.error,
    isLoading: networks.isLoading || devices.isLoading,
    // Reloads both, since the error shown may come from either.
    refetch: () => Promise.all([networks.refetch(), devices.refetch()]),
  };

  const { search, setSearch } = useListState();
  // Null when closed, an object without a network to create one, and with a network to edit it.
  // The modal is mounted only while this is set, so reopening it starts from fresh form values.
  const [dialog, setDialog] = useState<{ network?: WifiNetwork } | null>(null);
  // Adopts with no access control and no portal; the access mode can be chosen afterwards through
  // “Gérer”, which needs a managed network.
  const adopt = useAction(
    ({ deviceId, providerInterfaceName }: WifiNetwork) =>
      wifiApi.adoptNetwork(siteId, {
        deviceId,
        providerInterfaceName,
        accessMode: "none",
        portalId: null,
        metadata: {},
      }),
    { failure: wifiWriteFailure(), inlineError: true, invalidates: [["wifi", "networks", siteId]] },
  );
  const openDialog = (network?: WifiNetwork) => {
    // Otherwise the failure of an earlier adoption would still stand in the page's banner behind
    // the modal.
    adopt.clearError();
    setDialog({ network });
  };

  // Built inside the component because its items need `adopt` and `openDialog`.
  const actions: FtTableColumn<WifiNetwork> = {
    key: "actions",
    header: "Actions",
    // The two items exclude each other: a managed network can't be adopted again, and an unmanaged
    // one can't be edited. All rows share one `adopt` action, so a pending adoption disables both
    // items on every row.
    render: (network) => (
      <MenuModal
        placement="bottom-right"
        ariaLabel={`Actions sur le réseau ${network.ssid}`}
        items={[
          {
            key: "adopt",
            label: "Prendre en charge",
            disabled: network.managed || adopt.isPending,
            onClick: () => adopt.run(network),
          },
          {
            key: "manage",
            label: "Gérer",
            disabled: !network.managed || !network.networkId || adopt.isPending,
            onClick: () => openDialog(network),
          },
        ]}
      />
    ),
  };
  // It is `false` without the right to manage, which React renders as nothing. The header and the
  // empty state both use it.
  const newButton = mayManage && (
    <Button look="main" icon={Plus} onClick={() => openDialog()}>
      <ShortLabel>Nouveau réseau</ShortLabel>
    </Button>
  );
  return (
    <PageHeader
      titre="Réseaux Wi‑Fi"
      infos="Consultez et gérez les réseaux Wi‑Fi de ce site."
      action={newButton}
      actionApresMenu
    >
      <div className="flex flex-col gap-4">
        <SmartInput placeholder="SSID, interface, routeur ou sécurité" value={search} onSearchChange={setSearch} />
        <FailureBanner title="Opération réseau impossible" error={adopt.error} />
        <QueryView
          query={both}
          loading="Lecture des réseaux sur les routeurs"
          errorTitle="Lecture des réseaux RouterOS impossible"
        >
          {(all) => {
            const rows = searchRows(all, search, searchedTexts);
            if (rows.length > 0)
              return <FtTable rows={rows} columns={mayManage ? [...columns, actions] : columns} getRowKey={keyOf} />;
            // No rows can mean no network at all or a search without a match; `isSearch` tells the
            // two apart.
            return (
              <EmptyState
                isSearch={Boolean(search)}
                icon={Wifi}
                isAllowed={mayManage}
                titre="Aucun réseau Wi‑Fi détecté"
                text="Aucun SSID exploitable n’a été trouvé sur les routeurs joignables du site. Vous pouvez en créer un directement depuis Brevantil."
                action={newButton}
              />
            );
          }}
        </QueryView>
      </div>
      {dialog && (
        <NetworkModal
          siteId={siteId}
          network={dialog.network}
          devices={devices.data ?? []}
          onClose={() => setDialog(null)}
        />
      )}
    </PageHeader>
  );
};

export default WifiNetworksPage;
