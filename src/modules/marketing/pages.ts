import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/marketing/audiences": {
    page: () => import("./audiences/MarketingAudiencesPage"),
    prefetch: ["/api/marketing/audiences", "/api/marketing/contacts?search="],
  },
  "/espace/marketing/automatisations": {
    page: () => import("./automatisations/MarketingAutomationsPage"),
    prefetch: ["/api/marketing/automations", "/api/marketing/templates?search="],
  },
  "/espace/marketing/campagnes": {
    page: () => import("./campagnes/MarketingCampaignsPage"),
    prefetch: ["/api/marketing/campaigns?search=", "/api/marketing/templates?search=", "/api/marketing/audiences"],
  },
  "/espace/marketing/contacts": {
    page: () => import("./contacts/MarketingContactsPage"),
    prefetch: ["/api/marketing/contacts?search="],
  },
  "/espace/marketing/dashboard": {
    page: () => import("./dashboard/MarketingDashboardPage"),
    prefetch: ["/api/marketing/dashboard"],
  },
  "/espace/marketing/logs": {
    page: () => import("./envois/MarketingLogsPage"),
    prefetch: ["/api/marketing/queue", "/api/marketing/logs"],
  },
  "/espace/marketing": () => import("./frame/MarketingIndexPage"),
  "/espace/marketing/templates/:templateId/edit": {
    page: () => import("./modeles/TemplateEditionPage"),
    prefetch: ["/api/marketing/templates/:templateId", "/api/marketing/template-categories"],
  },
  "/espace/marketing/templates/new": {
    page: () => import("./modeles/TemplateCreationPage"),
    prefetch: ["/api/marketing/template-categories"],
  },
  "/espace/marketing/templates": {
    page: () => import("./modeles/TemplateLibraryPage"),
    prefetch: ["/api/marketing/templates?search="],
  },
} satisfies ModulePages<"marketing">;
