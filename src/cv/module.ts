import { unbuilt } from "@/ui/page/unbuilt";
import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "tasmio",
  logo,
  layout: () => import("./TasmioLayout"),
  landing: () => import("./landing"),
  pages: {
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
  },
});
