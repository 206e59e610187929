import type { PlatformArea } from "@platform/core/area";
import { bareData } from "@platform/core/http/answers";
import { dashboardRoutes } from "./dashboard/dashboardRoutes";
import { planRoutes } from "./forfaits/planRoutes";
import { wifiSessionsDemo } from "./live/sessions.demo";
import { simulatedRouters } from "./live/simulatedRouters";
import { wifiPortalDemo } from "./portail/portal.demo";
import { portalRoutes } from "./portail/portalRoutes";
import { stationRoutes, stationTariffRoutes } from "./postes/stationRoutes";
import { wifiStationsDemo } from "./postes/stations.demo";
import { networkRoutes } from "./reseaux/networkRoutes";
import { deviceRoutes } from "./routeurs/deviceRoutes";
import { onboardingRoutes } from "./routeurs/onboarding/onboardingRoutes";
import { wifiRoutersDemo } from "./routeurs/routers.demo";
import { siteRoutes } from "./sites/siteRoutes";
import { wifiSitesDemo } from "./sites/sites.demo";
import { historyRoutes } from "./suivi/historyRoutes";
import { saleRoutes } from "./tickets/saleRoutes";
import { wifiTicketsDemo } from "./tickets/tickets.demo";
import { voucherRoutes } from "./tickets/voucherRoutes";
import { wireguardDemo } from "./wireguard/wireguard.demo";
import { wireguardRoutes } from "./wireguard/wireguardRoutes";

/** Hotspot sites, their routers and their stations, and the access that is sold there. */
export const wifi: PlatformArea = {
  routes: [
    siteRoutes,
    planRoutes,
    deviceRoutes,
    onboardingRoutes,
    networkRoutes,
    voucherRoutes,
    saleRoutes,
    portalRoutes,
    historyRoutes,
    dashboardRoutes,
    stationTariffRoutes,
    stationRoutes,
    wireguardRoutes,
    simulatedRouters,
  ],
  // The sessions come last: they use the tickets that were sold.
  demoData: [
    wifiSitesDemo,
    wifiPortalDemo,
    wifiRoutersDemo,
    wifiTicketsDemo,
    wifiStationsDemo,
    wireguardDemo,
    wifiSessionsDemo,
  ],
  format: bareData,
};
