import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "inventaire",
  logo,
  menu: {
    titre: "Inventaire",
    tabs: [
      { href: "/espace/inventaire", label: "Accueil" },
      { href: "/espace/produits?module=inventaire", label: "Produits", alwaysVisible: true },
      { href: "/espace/inventaire/depots", label: "Dépôts", alwaysVisible: true },
      { href: "/espace/inventaire/transferts", label: "Transferts" },
      { href: "/espace/inventaire/mouvements", label: "Mouvements" },
      { href: "/espace/inventaire/ajustements", label: "Ajustements" },
    ],
  },
  landing: () => import("./landing"),
  dashboard: () => import("./dashboard/InventaireDashboardPage"),
  pages: () => import("./pages"),
});
