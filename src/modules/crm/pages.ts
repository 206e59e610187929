import { unbuilt } from "@/ui/page/unbuilt";
import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/crm/:id/modifier": unbuilt,
  "/espace/crm/:id": unbuilt,
  "/espace/crm/activites": unbuilt,
  "/espace/crm/automatisations": unbuilt,
  "/espace/crm/champs": unbuilt,
  "/espace/crm/dashboard": unbuilt,
  "/espace/crm/formulaires": unbuilt,
  "/espace/crm/importer": unbuilt,
  "/espace/crm/nouveau": unbuilt,
  "/espace/crm/objectifs": unbuilt,
  "/espace/crm/opportunites": unbuilt,
  "/espace/crm": unbuilt,
  "/espace/crm/pipelines": unbuilt,
  "/espace/crm/rapports": unbuilt,
} satisfies ModulePages<"crm">;
