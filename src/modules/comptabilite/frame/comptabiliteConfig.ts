/*
 * Describes the accounting menu as a tree and decides which of its pages a workspace may open. One
 * table pairs routes with the capability each needs. isAccountingPathAllowed checks a path against
 * that table, and accountingMenuForCapabilities runs the links of each group through the same
 * check, so the menu and the route guard can't disagree. The full tree stays untouched: filtering
 * builds new entries from it.
 */
import { isPathUnder } from "@/core/navigation/appPaths";
import type { ModuleShellConfig } from "@/workspace/modules/ModuleShell";
import type { AccountingCapability } from "../records/settings";

/**
 * An entry with `extras` is a group whose own href is one of its pages; one without is a plain
 * link, which the capability filter leaves alone.
 */
type MenuEntry = { key: string; href: string; label: string; alwaysVisible?: boolean; extras?: MenuEntry[] };

/**
 * Order matters inside a group, because the filtered menu replaces the group's href with that of
 * its first allowed page. "configuration" names /settings here, yet opens /settings/journals once
 * filtered, since journalSettings comes first in its extras.
 */
export const accountingMenu: MenuEntry[] = [
  { key: "home", href: "/espace/comptabilite", label: "Accueil" },
  {
    key: "accounting",
    href: "/espace/comptabilite/entries",
    label: "Écritures",
    alwaysVisible: true,
    extras: [{ key: "entries", href: "/espace/comptabilite/entries", label: "Écritures" }],
  },
  {
    key: "partners",
    href: "/espace/comptabilite/clients",
    label: "Tiers",
    alwaysVisible: true,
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
];

/**
 * Carries the whole menu, whatever the capabilities; a caller that needs the reduced one takes it
 * from accountingMenuForCapabilities.
 */
export const comptabiliteModuleConfig: ModuleShellConfig = {
  moduleKey: "comptabilite",
  titre: "Comptabilité",
  tabs: accountingMenu,
};

/** The pages that exist only with a capability. The menu follows the same list. */
const capabilityRouteGuard: [route: string, capability: AccountingCapability][] = [
  ["/espace/comptabilite/clients", "partners"],
  ["/espace/comptabilite/suppliers", "partners"],
  ["/espace/comptabilite/cash", "treasury"],
  ["/espace/comptabilite/taxes", "taxes"],
  ["/espace/comptabilite/budgets", "budgets"],
  ["/espace/comptabilite/analytics", "analytics"],
  ["/espace/comptabilite/assets", "assets"],
  ["/espace/comptabilite/validation", "validation"],
];

/**
 * A route that the path isn't under has no say, so a path that matches no row is allowed even with
 * nothing enabled: /entries passes with [], while /cash needs "treasury". A path under several
 * listed routes would need all their capabilities.
 */
export const isAccountingPathAllowed = (path: string, enabled: readonly AccountingCapability[]) =>
  capabilityRouteGuard.every(([route, capability]) => !isPathUnder(path, route) || enabled.includes(capability));

/** A group keeps its allowed pages and opens the first of them; it goes with the last. */
export const accountingMenuForCapabilities = (enabled: readonly AccountingCapability[]) =>
  accountingMenu.flatMap((entry): MenuEntry[] => {
    // "home" and "products" have no pages to filter and stay whatever is enabled.
    if (!entry.extras) return [entry];
    // With only "analytics" enabled, "management" loses budgets and assets and keeps analytics and
    // reports, the latter having no row in the table.
    const extras = entry.extras.filter(({ href }) => isAccountingPathAllowed(href, enabled));
    // In that example the group then opens /analytics instead of /budgets. Without "treasury" the
    // cash group has no page left, and the empty array makes flatMap drop it.
    return extras[0] ? [{ ...entry, href: extras[0].href, extras }] : [];
  });
