import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "facturation",
  logo,
  menu: {
    titre: "Facturation",
    tabs: [
      { href: "/espace/facturation/dashboard", label: "Tableau de bord" },
      { href: "/espace/facturation", label: "Factures", alwaysVisible: true },
      { href: "/espace/produits?module=facturation", label: "Produits", alwaysVisible: true },
    ],
  },
  landing: () => import("./landing"),
  dashboard: () => import("./dashboard/FacturationDashboardPage"),
  pages: () => import("./pages"),
});
