/*
 * Maps each route of the module to a function that imports its page when called. Entries that also
 * list `prefetch` API paths wrap that function in an object, and `satisfies` checks the map
 * without widening its type.
 */
import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/ventes/:id/edit": () => import("./commandes/EditSalesDocumentPage"),
  "/espace/ventes/dashboard": {
    page: () => import("./dashboard/VenteDashboardPage"),
    prefetch: ["/api/ventes/dashboard", "/api/ventes/orders?search="],
  },
  "/espace/ventes/nouveau": () => import("./commandes/NewSalesDocumentPage"),
  "/espace/ventes/orders/:id/preview": {
    page: () => import("./commandes/SalesOrderPreviewPage"),
    prefetch: ["/api/ventes/orders/:id"],
  },
  "/espace/ventes": { page: () => import("./commandes/SalesOrdersPage"), prefetch: ["/api/ventes/orders?search="] },
} satisfies ModulePages<"ventes">;
