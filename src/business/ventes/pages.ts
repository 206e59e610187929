import { unbuilt } from "@/ui/page/unbuilt";
import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/ventes/:id/edit": unbuilt,
  "/espace/ventes/dashboard": unbuilt,
  "/espace/ventes/nouveau": unbuilt,
  "/espace/ventes/orders/:id/preview": unbuilt,
  "/espace/ventes": unbuilt,
} satisfies ModulePages<"ventes">;
