import { unbuilt } from "@/ui/page/unbuilt";
import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "inventaire",
  logo,
  menu: {
    titre: "Inventaire",
    tabs: [
      { href: "/espace/inventaire", label: "Accueil" },
      { href: "/espace/produits?module=inventaire", label: "Produits" },
      { href: "/espace/inventaire/depots", label: "Dépôts" },
      { href: "/espace/inventaire/transferts", label: "Transferts" },
      { href: "/espace/inventaire/mouvements", label: "Mouvements" },
      { href: "/espace/inventaire/ajustements", label: "Ajustements" },
    ],
  },
  landing: () => import("./landing"),
  pages: {
    "/espace/inventaire/ajustements/:id": unbuilt,
    "/espace/inventaire/ajustements": unbuilt,
    "/espace/inventaire/categories": unbuilt,
    "/espace/inventaire/dashboard": unbuilt,
    "/espace/inventaire/depots/:id": unbuilt,
    "/espace/inventaire/depots": unbuilt,
    "/espace/inventaire/import": unbuilt,
    "/espace/inventaire/mouvements/:id": unbuilt,
    "/espace/inventaire/mouvements": unbuilt,
    "/espace/inventaire": unbuilt,
    "/espace/inventaire/receptions": unbuilt,
    "/espace/inventaire/transferts": unbuilt,
  },
});
