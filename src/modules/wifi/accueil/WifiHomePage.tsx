import { Wifi } from "lucide-react";
import { useEffect } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import {
  useWorkspacePathname,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";
import { QueryView } from "@/ui/data/QueryView";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { Select } from "@/ui/inputs/Select";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useWifiSites } from "../wifiQueries";
import { SiteCards } from "./SiteCards";

const homePath = "/espace/wifi";

const WifiHomePage = () => {
  const router = useWorkspaceRouter();
  const sites = useWifiSites();
  const mayManage = useMay()("wifi.settings.manage");

  // The address alone holds the choice of a site, and the module’s menu follows it.
  const askedId = Number(useWorkspaceSearchParams().get("siteId"));
  const rows = sites.data ?? [];
  const site =
    rows.find(({ siteId }) => siteId === askedId) ?? rows.find(({ status }) => status === "active") ?? rows[0];
  const shownId = site?.siteId;
  const isHome = useWorkspacePathname() === homePath;
  // A list that is being reloaded may still lack a site that has just been created.
  const isMisnamed = isHome && shownId !== undefined && shownId !== askedId && !(askedId && sites.isFetching);
  useEffect(() => {
    if (isMisnamed) router.replace(`${homePath}?siteId=${shownId}`);
  }, [isMisnamed, shownId, router]);

  return (
    <PageHeader titre="Wi‑Fi et cybercafé" infos="Créez un ticket, ouvrez un poste et suivez l’activité de votre site.">
      {site && (
        <div className="mb-3 flex items-end justify-between gap-2 sm:mb-4">
          {rows.length > 1 ? (
            <div className="min-w-0 flex-1 sm:max-w-sm">
              <Select
                mode="label"
                label="Site à gérer"
                value={shownId}
                options={rows.map(({ siteId, name }) => ({ value: siteId, label: name }))}
                onChange={(siteId) => siteId && router.replace(`${homePath}?siteId=${siteId}`)}
              />
            </div>
          ) : (
            <h2 className="min-w-0 self-center font-semibold text-lg">{site.name}</h2>
          )}
          <WorkspaceLink href="/espace/wifi/sites" className="btn-blanc shrink-0">
            Gérer les sites
          </WorkspaceLink>
        </div>
      )}
      <QueryView
        query={sites}
        loading="Chargement des sites Wi-Fi"
        skeleton={<CardsSkeleton />}
        errorTitle="Chargement des sites Wi‑Fi impossible"
        empty={
          <EmptyState
            icon={Wifi}
            titre="Aucun site Wi‑Fi"
            text="Créez votre premier site pour commencer à gérer les tickets Wi‑Fi et les postes du cybercafé."
            isAllowed={mayManage}
            action={
              mayManage && (
                <WorkspaceLink href="/espace/wifi/sites" className="btn-principal">
                  Gérer les sites
                </WorkspaceLink>
              )
            }
          />
        }
      >
        {() => site && <SiteCards key={site.siteId} site={site} />}
      </QueryView>
    </PageHeader>
  );
};

export default WifiHomePage;
