import { unbuilt } from "@/ui/page/unbuilt";
import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "facturation",
  logo,
  menu: {
    titre: "Facturation",
    tabs: [
      { href: "/espace/facturation/dashboard", label: "Tableau de bord" },
      { href: "/espace/facturation", label: "Factures" },
      { href: "/espace/produits?module=facturation", label: "Produits" },
    ],
  },
  landing: () => import("./landing"),
  pages: {
    "/espace/facturation/dashboard": unbuilt,
    "/espace/facturation/factures/:id": unbuilt,
    "/espace/facturation/nouveau": unbuilt,
    "/espace/facturation": unbuilt,
  },
});
