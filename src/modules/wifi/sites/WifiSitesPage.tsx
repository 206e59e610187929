/*
 * Lists the workspace's Wi‑Fi sites with their state and activity, and opens SiteModal to add or
 * edit one. A click on a row goes to that site. The wifi.settings.manage right adds the creation
 * button and the pencil column; without it the list can only be read. A single `dialog` state
 * drives the modal in both of its uses.
 */
import { Pencil, Plus, Wifi } from "lucide-react";
import { useState } from "react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { type WifiSite, wifiSiteStatusLabels } from "../records/site";
import { useWifiSites } from "../wifiQueries";
import { SiteModal } from "./SiteModal";

/**
 * These columns need nothing from the component, so they are built once, outside it. The figures
 * come with each site's row and call for no further request.
 */
const columns: FtTableColumn<WifiSite>[] = [
  { key: "name", header: "Site", render: ({ name }) => name },
  {
    key: "place",
    header: "Emplacement",
    label: "",
    fullWidth: true,
    // Missing parts are dropped before joining: with no address, "Lyon" and "France" give "Lyon,
    // France" without a leading comma. With no part at all the cell is an empty string.
    render: ({ address, city, country }) => [address, city, country].filter(Boolean).join(", "),
  },
  {
    key: "status",
    header: "État",
    isKeyFigure: true,
    render: ({ status }) => <StatusWord words={wifiSiteStatusLabels} value={status} />,
  },
  {
    key: "routers",
    header: "Routeurs en ligne",
    isNumber: true,
    // Online routers first, then the total: 2 online out of 5 reads "2 / 5", and a site without
    // routers reads "0 / 0".
    render: (site) => `${site.onlineDeviceCount} / ${site.deviceCount}`,
  },
  { key: "sessions", header: "Sessions actives", isNumber: true, render: (site) => site.activeSessionCount },
  { key: "alerts", header: "Alertes ouvertes", isNumber: true, render: (site) => site.openAlertCount },
];

const WifiSitesPage = () => {
  const router = useWorkspaceRouter();
  const sites = useWifiSites();
  const may = useMay();

  // Null means closed, an empty object means a new site, and an object with `site` means an edit.
  // The empty object is truthy, which is what lets the modal open without a site.
  const [dialog, setDialog] = useState<{ site?: WifiSite } | null>(null);
  const newButton = may("wifi.settings.manage") && (
    <Button look="main" icon={Plus} onClick={() => setDialog({})}>
      Ajouter un site
    </Button>
  );
  // Built inside the component because it needs `setDialog`, and appended to the fixed columns
  // only for users who may manage the settings.
  const editColumn: FtTableColumn<WifiSite> = {
    key: "actions",
    header: "Actions",
    // The button holds just an icon, so its label names the site and sets it apart from the same
    // button on other rows.
    render: (site) => (
      <BoutonIcon icon={Pencil} aria-label={`Modifier ${site.name}`} onClick={() => setDialog({ site })} />
    ),
  };

  // The modal sits beside the QueryView, not inside it, so it can open from an empty list and
  // isn't tied to the list's loading. It is mounted only while `dialog` is set, so each opening
  // starts from new form state.
  return (
    <PageHeader
      titre="Sites Wi‑Fi"
      infos="Consultez l’état et l’activité de vos sites Wi‑Fi."
      action={newButton}
      actionApresMenu
    >
      <QueryView
        query={sites}
        loading="Chargement de la liste des sites Wi-Fi"
        errorTitle="Chargement de la liste des sites Wi‑Fi impossible"
        empty={
          <EmptyState
            icon={Wifi}
            isAllowed={may("wifi.settings.manage")}
            titre="Aucun site Wi‑Fi"
            text="Créez votre premier site pour commencer à gérer vos équipements et vos accès Wi‑Fi."
          />
        }
      >
        {(rows) => (
          <FtTable
            rows={rows}
            columns={may("wifi.settings.manage") ? [...columns, editColumn] : columns}
            getRowKey={({ siteId }) => siteId}
            onRowClick={({ siteId }) => router.push(`/espace/wifi?siteId=${siteId}`)}
          />
        )}
      </QueryView>
      {dialog && <SiteModal site={dialog.site} onClose={() => setDialog(null)} />}
    </PageHeader>
  );
};

export default WifiSitesPage;
