import { useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { Select } from "@/ui/inputs/Select";
import { PanelHeading } from "@/ui/page/PanelHeading";
import type { WifiPlan } from "../records/plan";
import { useWifiResource, type WifiResource } from "../useWifiResource";
import { wifiApi } from "../wifiApi";
import { useWifiSites } from "../wifiQueries";
import { WifiRouterConfigurationModal } from "./WifiRouterConfigurationModal";

type Router = { siteId: number; deviceId: number; deviceName: string };

const loadRouters = async (siteIds: number[]) => {
  const routersOf = async (siteId: number): Promise<Router[]> =>
    (await wifiApi.devices(siteId))
      .filter(({ deviceType, lifecycleStatus }) => deviceType === "router" && lifecycleStatus !== "disabled")
      .map(({ deviceId, name }) => ({ siteId, deviceId, deviceName: name }));
  return (await Promise.all(siteIds.map(routersOf))).flat();
};

/** The routers of all the sites that can hold a plan’s limits. */
export const useWorkspaceRouters = (): WifiResource<Router[]> => {
  const sites = useWifiSites();
  const siteIds = sites.data?.map(({ siteId }) => siteId);
  const routers = useWifiResource(["workspaceRouters", siteIds], siteIds ? () => loadRouters(siteIds) : null, {
    refreshOn: ["wifi:deviceChanged"],
  });
  const { error, isLoading, refetch } = siteIds ? routers : sites;
  return { ...routers, error, isLoading, refetch };
};

type PlanLimitsProps = { plan: WifiPlan; routers: WifiResource<Router[]>; onClose: () => void };

/** Asks on which router a plan’s limits are set, unless there is only one, and opens them. */
export const PlanLimits = ({ plan, routers, onClose }: PlanLimitsProps) => {
  const [router, setRouter] = useState(routers.data?.length === 1 ? routers.data[0] : undefined);
  // Each router needs the limits.
  const closeRouter = routers.data?.length === 1 ? onClose : () => setRouter(undefined);
  if (router)
    return <WifiRouterConfigurationModal open {...router} initialPlanId={plan.planId} onClose={closeRouter} />;

  return (
    <section className="card flex flex-col gap-3">
      <header className="flex items-center justify-between gap-3">
        <PanelHeading>Durée, quota et débits · {plan.name}</PanelHeading>
        <Button onClick={onClose}>Fermer</Button>
      </header>
      <QueryView
        query={routers}
        loading="Chargement des routeurs"
        empty={<p className="text-muted">Ajoutez un routeur pour renseigner les limites de ce tarif.</p>}
      >
        {(rows) => (
          <>
            <p>Un routeur refuse les tickets de ce tarif tant qu’il n’a pas ses limites. Enregistrez-les sur chacun.</p>
            <Select
              mode="label"
              label="Routeur à configurer"
              placeholder="Choisir un routeur"
              value=""
              options={rows.map(({ deviceId, deviceName }) => ({ value: deviceId, label: deviceName }))}
              onChange={(chosen) => setRouter(rows.find(({ deviceId }) => String(deviceId) === chosen))}
            />
          </>
        )}
      </QueryView>
    </section>
  );
};
