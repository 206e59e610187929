/*
 * Maps the addresses of the module to functions that import their page on demand, mostly together
 * with the API addresses to prefetch for it. Placeholders such as `:siteId` have the same name in
 * a page's address and in its prefetch list, so renaming one means changing both. The two redirect
 * pages are bare functions, as they show no data of their own.
 */
import type { ModulePages } from "@/workspace/modules/defineModule";

/**
 * `satisfies` at the end checks the shape while keeping the literal addresses in the type, which
 * an annotation could widen.
 */
export default {
  "/espace/wifi/dashboard": {
    // Not the page that `module.ts` gives as the module's `dashboard`: that one is
    // `WifiDashboardPage`.
    page: () => import("./dashboard/WifiSetupDashboardPage"),
    prefetch: ["/api/wifi/dashboard", "/api/wifi/sites", "/api/wifi/plans"],
  },
  "/espace/wifi": {
    // Serves all sites and a single one alike. The site comes in the query, not in the path, so
    // there is no placeholder to use in the prefetch list.
    page: () => import("./accueil/WifiHomePage"),
    prefetch: ["/api/wifi/sites", "/api/wifi/dashboard"],
  },
  "/espace/wifi/plans": {
    page: () => import("./forfaits/WifiPlansPage"),
    prefetch: ["/api/wifi/plans", "/api/wifi/sites"],
  },
  "/espace/wifi/sites/:siteId/alerts": {
    page: () => import("./suivi/WifiAlertsPage"),
    prefetch: ["/api/wifi/sites/:siteId/alerts"],
  },
  "/espace/wifi/sites/:siteId/devices/:deviceId": {
    page: () => import("./routeurs/detail/WifiDeviceDetailPage"),
    prefetch: ["/api/wifi/sites/:siteId/devices/:deviceId"],
  },
  "/espace/wifi/sites/:siteId/devices/new": {
    // The address also fits `devices/:deviceId`, with `new` in the place of the id, so the fixed
    // word has to win over the placeholder.
    page: () => import("./routeurs/onboarding/WifiRouterOnboardingPage"),
    prefetch: ["/api/wifi/sites/:siteId"],
  },
  "/espace/wifi/sites/:siteId/devices": {
    page: () => import("./routeurs/WifiDevicesPage"),
    prefetch: ["/api/wifi/sites/:siteId/devices"],
  },
  "/espace/wifi/sites/:siteId/networks": {
    page: () => import("./reseaux/WifiNetworksPage"),
    prefetch: ["/api/wifi/sites/:siteId/networks", "/api/wifi/sites/:siteId/devices"],
  },
  "/espace/wifi/sites/:siteId": () => import("./frame/WifiSiteRedirectPage"),
  "/espace/wifi/sites/:siteId/portal/editor": {
    page: () => import("./portail/WifiPortalEditorPage"),
    prefetch: ["/api/wifi/sites/:siteId/portal", "/api/wifi/portal-templates"],
  },
  "/espace/wifi/sites/:siteId/sales": {
    page: () => import("./suivi/WifiSalesPage"),
    prefetch: ["/api/wifi/sites/:siteId/sales"],
  },
  "/espace/wifi/sites/:siteId/sessions": {
    // Asks for the first page of 25 sessions, not for the whole history.
    page: () => import("./suivi/WifiSessionsPage"),
    prefetch: ["/api/wifi/sites/:siteId/sessions?page=1&limit=25"],
  },
  "/espace/wifi/sites/:siteId/station-tariffs": () => import("./frame/StationTariffsRedirectPage"),
  "/espace/wifi/sites/:siteId/stations": {
    // Tariffs and Windows sessions come along with the stations; the separate `station-tariffs`
    // address above is only a redirect.
    page: () => import("./postes/WifiStationsPage"),
    prefetch: [
      "/api/wifi/sites/:siteId/stations",
      "/api/wifi/sites/:siteId/station-tariffs",
      "/api/wifi/sites/:siteId/windows-sessions",
    ],
  },
  "/espace/wifi/sites/:siteId/voucher-batches/:batchId": {
    page: () => import("./tickets/WifiVoucherBatchPage"),
    prefetch: ["/api/wifi/sites/:siteId/voucher-batches/:batchId"],
  },
  "/espace/wifi/sites/:siteId/voucher-batches": {
    page: () => import("./tickets/WifiVoucherBatchesPage"),
    prefetch: ["/api/wifi/sites/:siteId/voucher-batches", "/api/wifi/sites/:siteId/vouchers"],
  },
  "/espace/wifi/sites/:siteId/vouchers": {
    page: () => import("./tickets/WifiVouchersPage"),
    prefetch: ["/api/wifi/sites/:siteId/vouchers"],
  },
  "/espace/wifi/sites": { page: () => import("./sites/WifiSitesPage"), prefetch: ["/api/wifi/sites"] },
} satisfies ModulePages<"wifi">;
