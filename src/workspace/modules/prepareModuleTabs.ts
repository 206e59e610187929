import { normalizeInternalLink } from "@/core/navigation/appPaths";
import type { ModuleKey } from "@/core/records/moduleKeys";
import type { MenuTab } from "@/ui/menu/menuTabs";
import { getModuleDashboard } from "./dashboards/getModuleDashboard";

/** Tabs may name their pages by an older address, as "/crm" for "/espace/crm". */
export const canonicalTabs = (tabs: readonly MenuTab[]): MenuTab[] =>
  tabs.map((tab) => ({
    ...tab,
    href: tab.href && normalizeInternalLink(tab.href),
    extras: tab.extras && canonicalTabs(tab.extras),
  }));

/** The tabs of a module; its dashboard opens among those of the workspace. */
export const prepareModuleTabs = (moduleKey: ModuleKey, tabs: readonly MenuTab[]) => {
  const dashboardHref = getModuleDashboard(moduleKey) && `/espace/dashboard/${moduleKey}`;
  return canonicalTabs(tabs).map((tab) =>
    dashboardHref && tab.label === "Tableau de bord" ? { ...tab, href: dashboardHref, alias: tab.href } : tab,
  );
};
