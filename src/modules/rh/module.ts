/*
 * Registers the HR area of the workspace under the key `rh`, with its logo, its menu tabs and
 * three loaders. The landing, the dashboard and the pages are given as functions around
 * `import()`, so each one is requested only when its function is called.
 */
import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "rh",
  logo,
  menu: {
    titre: "Ressources humaines",
    tabs: [
      { href: "/espace/rh", label: "Accueil" },
      { href: "/espace/rh/offres", label: "Offres" },
      { href: "/espace/rh/candidatures", label: "Candidatures" },
      { href: "/espace/rh/employes", label: "Employés", alwaysVisible: true },
      { href: "/espace/rh/conges", label: "Congés", alwaysVisible: true },
      { href: "/espace/rh/paie", label: "Paie" },
      { href: "/espace/rh/contrats", label: "Contrats" },
      { href: "/espace/rh/evaluations", label: "Évaluations" },
    ],
  },
  landing: () => import("./landing"),
  dashboard: () => import("./accueil/RhDashboardPage"),
  pages: () => import("./pages"),
});
