import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/crm/:id/modifier": {
    page: () => import("./contacts/CrmContactEditPage"),
    prefetch: ["/api/crm/partners/:id", "/api/crm/members"],
  },
  "/espace/crm/:id": {
    page: () => import("./contacts/fiche/CrmContactDetailPage"),
    prefetch: ["/api/crm/partners/:id"],
  },
  "/espace/crm/activites": { page: () => import("./activites/CrmActivityBoard"), prefetch: ["/api/crm/members"] },
  "/espace/crm/automatisations": {
    page: () => import("./automatisations/CrmAutomationRulesPage"),
    prefetch: ["/api/crm/automation/rules"],
  },
  "/espace/crm/champs": { page: () => import("./champs/CrmCustomFieldsPage"), prefetch: ["/api/crm/custom-fields"] },
  "/espace/crm/dashboard": { page: () => import("./dashboard/CrmDashboardPage"), prefetch: ["/api/crm/dashboard"] },
  "/espace/crm/formulaires": {
    page: () => import("./formulaires/CrmCaptureFormsPage"),
    prefetch: ["/api/crm/capture/forms", "/api/crm/members"],
  },
  "/espace/crm/importer": () => import("./import/CrmContactsImportPage"),
  "/espace/crm/nouveau": { page: () => import("./contacts/CrmContactCreatePage"), prefetch: ["/api/crm/members"] },
  "/espace/crm/objectifs": { page: () => import("./objectifs/CrmGoalsPage"), prefetch: ["/api/crm/members"] },
  "/espace/crm/opportunites": {
    page: () => import("./opportunites/CrmOpportunityBoard"),
    prefetch: ["/api/crm/pipelines", "/api/crm/members"],
  },
  "/espace/crm": {
    page: () => import("./contacts/CrmContactsPage"),
    prefetch: ["/api/crm/partners?offset=0&limit=50"],
  },
  "/espace/crm/pipelines": { page: () => import("./pipelines/CrmPipelinesPage"), prefetch: ["/api/crm/pipelines"] },
  "/espace/crm/rapports": {
    page: () => import("./rapports/CrmReportsPage"),
    prefetch: ["/api/crm/reports?dimension=stage"],
  },
} satisfies ModulePages<"crm">;
