import { defineModule } from "@/workspace/modules/defineModule";
import logo from "./logo.svg?no-inline";

export default defineModule({
  key: "comptabilite",
  logo,
  menu: {
    titre: "Comptabilité",
    tabs: [
      { key: "home", href: "/espace/comptabilite", label: "Accueil" },
      {
        key: "accounting",
        href: "/espace/comptabilite/entries",
        label: "Écritures",
        extras: [{ key: "entries", href: "/espace/comptabilite/entries", label: "Écritures" }],
      },
      {
        key: "partners",
        href: "/espace/comptabilite/clients",
        label: "Tiers",
        extras: [
          { key: "clients", href: "/espace/comptabilite/clients", label: "Clients" },
          { key: "suppliers", href: "/espace/comptabilite/suppliers", label: "Fournisseurs" },
        ],
      },
      { key: "products", href: "/espace/produits?module=comptabilite", label: "Produits" },
      {
        key: "treasury",
        href: "/espace/comptabilite/cash",
        label: "Trésorerie",
        extras: [{ key: "cash", href: "/espace/comptabilite/cash", label: "Caisses" }],
      },
      {
        key: "management",
        href: "/espace/comptabilite/budgets",
        label: "Pilotage",
        extras: [
          { key: "budgets", href: "/espace/comptabilite/budgets", label: "Budgets" },
          { key: "analytics", href: "/espace/comptabilite/analytics", label: "Analytique" },
          { key: "assets", href: "/espace/comptabilite/assets", label: "Immobilisations" },
          { key: "reports", href: "/espace/comptabilite/reports", label: "Rapports" },
        ],
      },
      {
        key: "control",
        href: "/espace/comptabilite/validation",
        label: "Contrôle",
        extras: [
          { key: "validation", href: "/espace/comptabilite/validation", label: "Validation" },
          { key: "closing", href: "/espace/comptabilite/closing", label: "Clôture" },
        ],
      },
      {
        key: "configuration",
        href: "/espace/comptabilite/settings",
        label: "Configuration",
        extras: [
          { key: "journalSettings", href: "/espace/comptabilite/settings/journals", label: "Journaux" },
          { key: "accounts", href: "/espace/comptabilite/accounts", label: "Plan comptable" },
          { key: "periods", href: "/espace/comptabilite/settings/periods", label: "Exercices et périodes" },
          { key: "taxes", href: "/espace/comptabilite/taxes", label: "Taxes" },
          { key: "settings", href: "/espace/comptabilite/settings", label: "Paramètres" },
        ],
      },
    ],
  },
  landing: () => import("./landing"),
  pages: () => import("./pages"),
});
