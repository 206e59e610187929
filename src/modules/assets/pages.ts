import { unbuilt } from "@/ui/page/unbuilt";
import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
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
  "/espace/assets": {
    page: () => import("./registre/AssetRegisterPage"),
    prefetch: [
      "/api/assets?page=1&limit=12&sort=updatedAt",
      "/api/assets/types?active=true",
      "/api/assets/categories?active=true",
    ],
  },
  "/espace/assets/reparations": unbuilt,
  "/espace/assets/transferts": unbuilt,
} satisfies ModulePages<"assets">;
