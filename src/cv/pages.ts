import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/tasmio": () => import("./home/TasmioLandingPage"),
  "/espace/tasmio/apercu/:documentType/:id": () => import("./preview/ApercuPage"),
  "/espace/tasmio/assistant-cv/:step": () => import("./editor/AssistantCvPage"),
  "/espace/tasmio/assistant-document/:type/:step": () => import("./letters/AssistantDocumentPage"),
  "/espace/tasmio/audit-pagination": () => import("./audit/PaginationAuditPage"),
  "/espace/tasmio/candidatures": () => import("@/modules/rh/candidat/RhMyApplicationsPage"),
  "/espace/tasmio/dashboard": {
    page: () => import("./dashboard/TasmioDashboardPage"),
    prefetch: ["/api/tasmio/dashboard"],
  },
  // No prefetch: the lists wait for the last save of the editor that was just left.
  "/espace/tasmio/documents": () => import("./library/DocumentLibraryPage"),
  "/espace/tasmio/importation-cv": () => import("./import/CvImportPage"),
  "/espace/tasmio/models/:modelId/apercu": () => import("./catalogue/preview/PublicModelPreviewPage"),
  "/espace/tasmio/models": () => import("./catalogue/ModelsCVPage"),
  "/espace/tasmio/offres-cv": () => import("./pricing/CvPricingPage"),
  "/espace/tasmio/postuler/:id": () => import("@/modules/rh/candidat/RhApplyPage"),
  "/espace/tasmio/prestations": () => import("./prestations/PrestationsPage"),
} satisfies ModulePages<"tasmio">;
