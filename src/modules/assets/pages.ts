/*
 * Maps each address of the module to the page that serves it. An entry is either a bare loader or
 * an object that adds `prefetch`, the API addresses to request ahead for that page. The loaders
 * are dynamic imports, so reading this table loads none of the pages.
 */
import type { ModulePages } from "@/workspace/modules/defineModule";

/**
 * The `:id` segment is what `useAssetRouteId` reads in the tabs. `satisfies` checks the table
 * against the module's page type without widening it, so its exact keys stay known to the
 * compiler.
 */
export default {
  "/espace/assets/:id/files": () => import("./fiche/files/AssetFilesTab"),
  "/espace/assets/:id/financial": () => import("./fiche/financial/AssetFinancialTab"),
  "/espace/assets/:id": () => import("./fiche/overview/AssetOverviewTab"),
  "/espace/assets/:id/repairs": () => import("./fiche/repairs/AssetRepairsTab"),
  "/espace/assets/:id/settings": () => import("./fiche/settings/AssetSettingsTab"),
  "/espace/assets/:id/timeline": () => import("./fiche/timeline/AssetTimelineTab"),
  "/espace/assets/:id/transfers": () => import("./fiche/transfers/AssetTransfersTab"),
  "/espace/assets/categories": {
    page: () => import("./configuration/AssetCategoriesPage"),
    prefetch: ["/api/assets/types", "/api/assets/categories"],
  },
  "/espace/assets/champs-personnalises": {
    page: () => import("./configuration/AssetCustomFieldsPage"),
    prefetch: ["/api/assets/types", "/api/assets/categories", "/api/assets/custom-fields"],
  },
  "/espace/assets/dashboard": {
    page: () => import("./dashboard/AssetsDashboardPage"),
    prefetch: ["/api/assets/dashboard"],
  },
  "/espace/assets/import-export": () => import("./import/AssetsImportExportPage"),
  "/espace/assets/natures": { page: () => import("./configuration/AssetTypesPage"), prefetch: ["/api/assets/types"] },
  "/espace/assets": {
    // The register asks for its first 12 rows by `updatedAt` and for active types and categories
    // only, whereas the configuration pages above ask for both lists without that filter.
    page: () => import("./registre/AssetRegisterPage"),
    prefetch: [
      "/api/assets?page=1&limit=12&sort=updatedAt",
      "/api/assets/types?active=true",
      "/api/assets/categories?active=true",
    ],
  },
  "/espace/assets/reparations": {
    page: () => import("./reparations/AssetRepairsOverviewPage"),
    prefetch: ["/api/assets/repairs?limit=80"],
  },
  "/espace/assets/transferts": {
    page: () => import("./transferts/AssetTransfersOverviewPage"),
    prefetch: ["/api/assets/transfers?limit=100"],
  },
} satisfies ModulePages<"assets">;
