/*
 * Declares the sales module's key, logo and menu tabs, and defers its landing, dashboard and pages
 * to imports that run when called.
 */
import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "ventes",
  logo,
  menu: {
    titre: "Ventes",
    tabs: [
      { href: "/espace/ventes", label: "Commandes" },
      { href: "/espace/produits?module=ventes", label: "Produits" },
    ],
  },
  landing: () => import("./landing"),
  dashboard: () => import("./dashboard/VenteDashboardPage"),
  pages: () => import("./pages"),
});
