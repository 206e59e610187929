/*
 * Declares the assets module to the workspace: its key, logo, menu and the loaders of its landing
 * page, dashboard and pages. Menu entries either lead to a page through `href` or group several
 * under `extras`.
 */
import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "assets",
  logo,
  menu: {
    titre: "Assets",
    tabs: [
      { href: "/espace/assets", label: "Assets", alwaysVisible: true },
      { href: "/espace/assets/reparations", label: "Réparations", alwaysVisible: true },
      { href: "/espace/assets/transferts", label: "Transferts" },
      {
        label: "Classification",
        extras: [
          { href: "/espace/assets/categories", label: "Catégories" },
          { href: "/espace/assets/natures", label: "Natures" },
        ],
      },
      {
        label: "Gouvernance",
        extras: [{ href: "/espace/assets/champs-personnalises", label: "Champs personnalisés" }],
      },
    ],
  },
  // These are functions, so each chunk is fetched when its loader is called, not when the menu is
  // built.
  landing: () => import("./landing"),
  dashboard: () => import("./dashboard/AssetsDashboardPage"),
  pages: () => import("./pages"),
});
