import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/facturation/dashboard": {
    page: () => import("./dashboard/FacturationDashboardPage"),
    prefetch: ["/api/facturation/dashboard", "/api/facturation/invoices?search="],
  },
  "/espace/facturation/factures/:id": {
    page: () => import("./factures/InvoicePreviewPage"),
    prefetch: ["/api/facturation/invoices/:id"],
  },
  "/espace/facturation/nouveau": () => import("./factures/NewInvoicePage"),
  "/espace/facturation": {
    page: () => import("./factures/InvoicesPage"),
    prefetch: ["/api/facturation/invoices?search="],
  },
} satisfies ModulePages<"facturation">;
