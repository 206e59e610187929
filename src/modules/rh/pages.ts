import { unbuilt } from "@/ui/page/unbuilt";
import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/rh/candidatures/:id": unbuilt,
  "/espace/rh/candidatures": unbuilt,
  "/espace/rh/conges": unbuilt,
  "/espace/rh/contrats": unbuilt,
  "/espace/rh/employes/:id": unbuilt,
  "/espace/rh/employes/nouveau": unbuilt,
  "/espace/rh/employes": unbuilt,
  "/espace/rh/evaluations": unbuilt,
  "/espace/rh/offres/:id": unbuilt,
  "/espace/rh/offres/nouvelle": unbuilt,
  "/espace/rh/offres": unbuilt,
  "/espace/rh": unbuilt,
  "/espace/rh/paie": unbuilt,
} satisfies ModulePages<"rh">;
