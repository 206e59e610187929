import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/inventaire/ajustements/:id": {
    page: () => import("./mouvements/InventoryMoveDetailPage"),
    prefetch: ["/api/inventaire/moves/:id"],
  },
  "/espace/inventaire/ajustements": {
    page: () => import("./mouvements/InventoryAdjustmentsPage"),
    prefetch: ["/api/inventaire/adjustments"],
  },
  "/espace/inventaire/categories": {
    page: () => import("./categories/InventoryCategoriesPage"),
    prefetch: ["/business-references/inventaire/article-categories"],
  },
  "/espace/inventaire/dashboard": {
    page: () => import("./dashboard/InventaireDashboardPage"),
    prefetch: ["/api/inventaire/dashboard"],
  },
  "/espace/inventaire/depots/:id": {
    page: () => import("./depots/InventoryWarehouseDetailPage"),
    prefetch: ["/api/inventaire/depot?includeArchived=true", "/api/inventaire/depot/:id/produits"],
  },
  "/espace/inventaire/depots": {
    page: () => import("./depots/InventoryWarehousesPage"),
    prefetch: ["/api/inventaire/depot?includeArchived=true"],
  },
  "/espace/inventaire/import": {
    page: () => import("./import/InventoryProductImportPage"),
    prefetch: ["/api/inventaire/produits/import/configuration"],
  },
  "/espace/inventaire/mouvements/:id": {
    page: () => import("./mouvements/InventoryMoveDetailPage"),
    prefetch: ["/api/inventaire/moves/:id"],
  },
  "/espace/inventaire/mouvements": {
    page: () => import("./mouvements/InventoryMovesPage"),
    prefetch: ["/api/inventaire/moves"],
  },
  "/espace/inventaire": () => import("./InventoryHomePage"),
  "/espace/inventaire/receptions": {
    page: () => import("./receptions/InventoryReceptionPage"),
    prefetch: ["/api/inventaire/depot"],
  },
  "/espace/inventaire/transferts": {
    page: () => import("./receptions/InventoryTransferPage"),
    prefetch: ["/api/inventaire/depot"],
  },
} satisfies ModulePages<"inventaire">;
