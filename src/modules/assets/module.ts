import { unbuilt } from "@/ui/page/unbuilt";
import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "assets",
  logo,
  menu: {
    titre: "Assets",
    tabs: [
      { href: "/espace/assets", label: "Assets" },
      { href: "/espace/assets/reparations", label: "Reparations" },
      { href: "/espace/assets/transferts", label: "Transferts" },
      {
        label: "Classification",
        extras: [
          { href: "/espace/assets/categories", label: "Categories" },
          { href: "/espace/assets/natures", label: "Natures" },
        ],
      },
      {
        label: "Gouvernance",
        extras: [{ href: "/espace/assets/champs-personnalises", label: "Champs personnalisés" }],
      },
    ],
  },
  landing: () => import("./landing"),
  pages: {
    "/espace/assets/:id/files": unbuilt,
    "/espace/assets/:id/financial": unbuilt,
    "/espace/assets/:id": unbuilt,
    "/espace/assets/:id/repairs": unbuilt,
    "/espace/assets/:id/settings": unbuilt,
    "/espace/assets/:id/timeline": unbuilt,
    "/espace/assets/:id/transfers": unbuilt,
    "/espace/assets/categories": unbuilt,
    "/espace/assets/champs-personnalises": unbuilt,
    "/espace/assets/dashboard": unbuilt,
    "/espace/assets/import-export": unbuilt,
    "/espace/assets/natures": unbuilt,
    "/espace/assets": unbuilt,
    "/espace/assets/reparations": unbuilt,
    "/espace/assets/transferts": unbuilt,
  },
});
