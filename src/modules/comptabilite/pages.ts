import type { ModulePages } from "@/workspace/modules/defineModule";

const settingsLayout = () => import("./frame/AccountingSettingsLayout");
const partnerPage = (name: keyof typeof import("./tiers/partnerPages")) => async () => ({
  default: (await import("./tiers/partnerPages"))[name],
});

const editorLists = ["accounts", "journals", "taxes", "partners", "analytics/dimensions", "analytics/values"].map(
  (list) => `/api/comptabilite/${list}`,
);

const entryPage = () => import("./ecritures/AccountingEntryPage");

export default {
  "/espace/comptabilite/accounts/:accountId": {
    page: () => import("./comptes/AccountingAccountDetailPage"),
    prefetch: ["/api/comptabilite/accounts/:accountId"],
  },
  "/espace/comptabilite/accounts/new": {
    page: () => import("./comptes/AccountingAccountCreatePage"),
    prefetch: ["/api/comptabilite/accounts"],
  },
  "/espace/comptabilite/accounts": {
    page: () => import("./comptes/AccountingAccountsPage"),
    prefetch: ["/api/comptabilite/accounts"],
  },
  "/espace/comptabilite/analytics": {
    page: () => import("./analytique/AccountingAnalyticsPage"),
    prefetch: ["/api/comptabilite/analytics/dimensions", "/api/comptabilite/analytics/values"],
  },
  "/espace/comptabilite/assets": {
    page: () => import("./immobilisations/AccountingAssetsPage"),
    prefetch: ["/api/comptabilite/assets"],
  },
  "/espace/comptabilite/budgets": {
    page: () => import("./budgets/AccountingBudgetsPage"),
    prefetch: ["/api/comptabilite/budgets", "/api/comptabilite/fiscal-years"],
  },
  "/espace/comptabilite/cash": {
    page: () => import("./caisses/AccountingCashRegistersPage"),
    prefetch: ["/api/comptabilite/treasury/cash-registers"],
  },
  "/espace/comptabilite/clients/:partnerId": {
    page: partnerPage("CustomerPage"),
    prefetch: ["/api/comptabilite/partners/:partnerId"],
  },
  "/espace/comptabilite/clients": {
    page: partnerPage("CustomersPage"),
    prefetch: ["/api/comptabilite/partners?partnerType=customer"],
  },
  "/espace/comptabilite/closing": {
    page: () => import("./cloture/AccountingClosingPage"),
    prefetch: ["/api/comptabilite/closing"],
  },
  "/espace/comptabilite/dashboard": {
    page: () => import("./dashboard/DashboardComptabilitePage"),
    prefetch: ["/api/comptabilite/dashboard", "/api/comptabilite/fiscal-years"],
  },
  "/espace/comptabilite/entries/:entryId": {
    page: entryPage,
    keepMounted: true,
    prefetch: [...editorLists, "/api/comptabilite/entries/:entryId"],
  },
  "/espace/comptabilite/entries/new": {
    page: entryPage,
    keepMounted: true,
    prefetch: editorLists,
  },
  "/espace/comptabilite/entries": {
    page: () => import("./ecritures/AccountingEntriesPage"),
    prefetch: ["/api/comptabilite/entries"],
  },
  "/espace/comptabilite/journals/:journalId/edit": {
    page: () => import("./journaux/AccountingJournalEditPage"),
    prefetch: ["/api/comptabilite/journals"],
  },
  "/espace/comptabilite/journals/:journalId": {
    page: () => import("./journaux/AccountingJournalDetail"),
    prefetch: ["/api/comptabilite/journals", "/api/comptabilite/periods"],
  },
  "/espace/comptabilite/journals/new": () => import("./journaux/AccountingJournalCreatePage"),
  "/espace/comptabilite/journals": {
    page: () => import("./journaux/AccountingJournalsPage"),
    prefetch: ["/api/comptabilite/journals"],
  },
  "/espace/comptabilite": {
    page: () => import("./journaux/AccountingHomePage"),
    prefetch: ["/api/comptabilite/journals"],
  },
  "/espace/comptabilite/reports": {
    page: () => import("./rapports/AccountingReportsPage"),
    prefetch: ["/api/comptabilite/report-definitions", "/api/comptabilite/fiscal-years"],
  },
  "/espace/comptabilite/settings/journals": {
    layout: settingsLayout,
    page: () => import("./journaux/AccountingJournalSettingsPage"),
    prefetch: ["/api/comptabilite/journals"],
  },
  "/espace/comptabilite/settings": {
    layout: settingsLayout,
    page: () => import("./parametres/AccountingSettingsPage"),
    prefetch: [
      "/api/comptabilite/chart-models",
      "/api/comptabilite/posting-rules",
      "/api/comptabilite/settings/versions",
      "/api/comptabilite/exchange-rates",
    ],
  },
  "/espace/comptabilite/settings/periods": {
    layout: settingsLayout,
    page: () => import("./exercices/AccountingPeriodsPage"),
    prefetch: ["/api/comptabilite/fiscal-years", "/api/comptabilite/periods"],
  },
  "/espace/comptabilite/suppliers/:partnerId": {
    page: partnerPage("SupplierPage"),
    prefetch: ["/api/comptabilite/partners/:partnerId"],
  },
  "/espace/comptabilite/suppliers": {
    page: partnerPage("SuppliersPage"),
    prefetch: ["/api/comptabilite/partners?partnerType=supplier"],
  },
  "/espace/comptabilite/taxes": {
    page: () => import("./taxes/AccountingTaxesPage"),
    prefetch: ["/api/comptabilite/taxes"],
  },
  "/espace/comptabilite/validation": {
    page: () => import("./validation/AccountingValidationPage"),
    prefetch: ["/api/comptabilite/validation"],
  },
} satisfies ModulePages<"comptabilite">;
