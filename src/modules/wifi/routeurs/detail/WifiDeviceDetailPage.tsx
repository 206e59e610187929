/*
 * Shows one router under a live bar and four tabs. The route gives the site and device ids, the
 * device is loaded once for the page, and the record is handed to the bar and to the chosen tab.
 * The tab is kept in the URL, so a reload or a shared link opens the same view. A device that
 * doesn't exist ends in an empty state, other failures in the error view of the query.
 */
import { Router } from "lucide-react";
import { ApiHttpError } from "@/core/records/apiErrors";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { Menu } from "@/ui/menu/Menu";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useWifiResource } from "../../useWifiResource";
import { useWifiRouteId } from "../../useWifiRouteId";
import { wifiApi } from "../../wifiApi";
import { deviceEvents } from "../../wifiQueries";
import { DiscoveryTab } from "./DiscoveryTab";
import { IdentityTab } from "./IdentityTab";
import { LiveBar } from "./LiveBar";
import { OperationsTab } from "./OperationsTab";
import { OverviewTab } from "./OverviewTab";

/**
 * Named apart from the list because it is also the fallback when the URL names no known tab.
 */
const overview = { key: "overview", label: "Vue d’ensemble", Tab: OverviewTab };
/**
 * Each Tab is rendered with the same siteId and device, so a new one must accept those props,
 * though it may ignore siteId as IdentityTab does.
 */
const tabs = [
  overview,
  { key: "identity", label: "Identité", Tab: IdentityTab },
  { key: "discovery", label: "Découverte", Tab: DiscoveryTab },
  { key: "operations", label: "Exploitation", Tab: OperationsTab },
];

/**
 * Turns a 404 into a successful null, which the page shows as an unavailable device. Rethrowing
 * the rest matters: a network failure or a 500 must not look like a missing router.
 */
const nullIfMissing = (error: unknown) => {
  if (error instanceof ApiHttpError && error.status === 404) return null;
  throw error;
};

const WifiDeviceDetailPage = () => {
  const siteId = useWifiRouteId("siteId");
  const deviceId = useWifiRouteId("deviceId");
  const router = useWifiResource(
    ["device", siteId, deviceId],
    () => wifiApi.device(siteId, deviceId).catch(nullIfMissing),
    { refreshOn: deviceEvents },
  );

  const { filter, setFilters } = useListState<"tab">({ inUrl: true });
  // An unknown or outdated key in the URL matches no tab and opens the overview instead of
  // failing.
  const active = tabs.find(({ key }) => key === filter("tab")) ?? overview;

  // Just the active tab is mounted, so the discovery command goes out when its tab is opened, not
  // with the page. LiveBar stands outside the tabs and keeps its reading while the user moves
  // between them.
  return (
    <PageHeader
      titre={router.data?.name ?? "Équipement Wi‑Fi"}
      infos="Consultez l’état du routeur, son trafic et les actions disponibles."
    >
      <QueryView query={router} loading="Chargement du routeur Wi-Fi">
        {(device) =>
          device ? (
            <div className="@container flex flex-col gap-4">
              {/* Tighter on a phone, where the four tabs would otherwise fold into a menu. */}
              <div className="@max-lg:text-sm @max-[22rem]:tracking-tight @max-[22rem]:[&_.admin-tab]:px-1 @max-lg:[&_.admin-tab]:px-1.5 @max-lg:[&_.menu-header-measure]:gap-0 @max-lg:[&_.menu-header-tabs]:gap-0">
                <Menu
                  embedded
                  position="gauche"
                  tabs={tabs.map(({ key, label }) => ({
                    key,
                    label,
                    alwaysVisible: true,
                    active: key === active.key,
                    // The overview's own key is not written to the filter; the lookup above comes
                    // back to the overview when no tab matches.
                    onClick: () => setFilters({ tab: key === overview.key ? "" : key }),
                  }))}
                />
              </div>
              <LiveBar device={device} />
              <active.Tab siteId={siteId} device={device} />
            </div>
          ) : (
            <EmptyState
              icon={Router}
              titre="Équipement Wi‑Fi indisponible"
              text="Ce routeur n’est pas disponible dans l’espace courant. Revenez à la liste des équipements pour sélectionner un routeur existant."
            />
          )
        }
      </QueryView>
    </PageHeader>
  );
};

export default WifiDeviceDetailPage;
