import { unbuilt } from "@/ui/page/unbuilt";
import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/tasmio": unbuilt,
  "/espace/tasmio/apercu/:documentType/:id": unbuilt,
  "/espace/tasmio/assistant-cv/:step": unbuilt,
  "/espace/tasmio/assistant-document/:type/:step": unbuilt,
  "/espace/tasmio/audit-pagination": unbuilt,
  "/espace/tasmio/candidatures": unbuilt,
  "/espace/tasmio/dashboard": unbuilt,
  "/espace/tasmio/documents": unbuilt,
  "/espace/tasmio/importation-cv": unbuilt,
  "/espace/tasmio/models/:modelId/apercu": unbuilt,
  "/espace/tasmio/models": unbuilt,
  "/espace/tasmio/offres-cv": unbuilt,
  "/espace/tasmio/postuler/:id": unbuilt,
  "/espace/tasmio/prestations": unbuilt,
} satisfies ModulePages<"tasmio">;
