import type { ModulePages } from "@/workspace/modules/defineModule";

export default {
  "/espace/rh/candidatures/:id": {
    page: () => import("./candidatures/RhApplicationDetailPage"),
    prefetch: ["/api/rh/applications/:id"],
  },
  "/espace/rh/candidatures": {
    page: () => import("./candidatures/RhApplicationsPage"),
    prefetch: ["/api/rh/applications"],
  },
  "/espace/rh/conges": () => import("./conges/RhLeavePage"),
  "/espace/rh/contrats": { page: () => import("./contrats/RhContractsPage"), prefetch: ["/api/rh/contracts"] },
  "/espace/rh/employes/:id": {
    page: () => import("./employes/RhEmployeeDetailPage"),
    prefetch: ["/api/rh/employees/:id"],
  },
  "/espace/rh/employes/nouveau": () => import("./employes/RhEmployeeCreatePage"),
  "/espace/rh/employes": { page: () => import("./employes/RhEmployeesPage"), prefetch: ["/api/rh/employees"] },
  "/espace/rh/evaluations": {
    page: () => import("./evaluations/RhEvaluationsPage"),
    prefetch: ["/api/rh/evaluations"],
  },
  "/espace/rh/offres/:id": {
    page: () => import("./offres/RhOfferDetailPage"),
    prefetch: ["/api/rh/offers/:id"],
  },
  "/espace/rh/offres/nouvelle": () => import("./offres/RhOfferCreatePage"),
  "/espace/rh/offres": { page: () => import("./offres/RhOffersPage"), prefetch: ["/api/rh/offers"] },
  "/espace/rh": () => import("./accueil/RhHomePage"),
  "/espace/rh/paie": { page: () => import("./paie/RhPayrollPage"), prefetch: ["/api/rh/payrolls"] },
} satisfies ModulePages<"rh">;
