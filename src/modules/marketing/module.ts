import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "marketing",
  logo,
  menu: {
    titre: "Marketing",
    tabs: [
      { href: "/espace/marketing/dashboard", label: "Tableau de bord" },
      { href: "/espace/marketing/templates", label: "Modèles" },
      { href: "/espace/marketing/campagnes", label: "Campagnes", alwaysVisible: true },
      { href: "/espace/marketing/contacts", label: "Contacts", alwaysVisible: true },
      { href: "/espace/marketing/audiences", label: "Audiences" },
      { href: "/espace/marketing/automatisations", label: "Automatisations" },
      { href: "/espace/marketing/logs", label: "Journal" },
      { href: "/espace/marketing/details", label: "Détails" },
    ],
  },
  landing: () => import("./landing"),
  dashboard: () => import("./dashboard/MarketingDashboardPage"),
  pages: () => import("./pages"),
});
