/*
 * Declares the CRM to the workspace: its key, logo, menu tabs and the parts to load on demand.
 * Three tabs name the permission "crm.settings.manage"; the others name none.
 */
import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "crm",
  logo,
  menu: {
    titre: "CRM",
    // Two stay in view on a phone: there is no room for a third.
    tabs: [
      { href: "/espace/crm/dashboard", label: "Tableau de bord" },
      { href: "/espace/crm", label: "Contacts", alwaysVisible: true },
      { href: "/espace/crm/opportunites", label: "Pipeline" },
      { href: "/espace/crm/activites", label: "Activités", alwaysVisible: true },
      { href: "/espace/crm/objectifs", label: "Objectifs" },
      { href: "/espace/crm/rapports", label: "Rapports" },
      {
        href: "/espace/crm/pipelines",
        label: "Configuration",
        alias: "/espace/crm/champs",
        requiredEspacePermission: "crm.settings.manage",
      },
      { href: "/espace/crm/formulaires", label: "Prospection", requiredEspacePermission: "crm.settings.manage" },
      {
        href: "/espace/crm/automatisations",
        label: "Automatisations",
        requiredEspacePermission: "crm.settings.manage",
      },
    ],
  },
  // These three are functions around a dynamic import, so their code is fetched when one is
  // called. A static import at the top would pull the landing texts, dashboard and pages in with
  // the menu.
  landing: () => import("./landing"),
  dashboard: () => import("./dashboard/CrmDashboardPage"),
  pages: () => import("./pages"),
});
