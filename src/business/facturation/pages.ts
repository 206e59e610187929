import { unbuilt } from "@/ui/page/unbuilt";
import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/facturation/dashboard": unbuilt,
  "/espace/facturation/factures/:id": unbuilt,
  "/espace/facturation/nouveau": unbuilt,
  "/espace/facturation": unbuilt,
} satisfies ModulePages<"facturation">;
