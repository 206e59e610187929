/*
 * Turns the dashboards that have something to show to the member into a menu, one tab per module.
 * The current path is tested against each address, so the tab of the open dashboard stays visible.
 */
import { isPathUnder } from "@/core/navigation/appPaths";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { Menu } from "@/ui/menu/Menu";
import { useEspaceDashboards } from "./useEspaceDashboards";

/** Leads from one dashboard of the workspace to the others. */
export const ModuleDashboardTabs = () => {
  const pathname = useWorkspacePathname();
  const tabs = useEspaceDashboards().map(({ codeModule, nomModule }) => {
    const href = `/espace/dashboard/${codeModule}`;
    return { key: codeModule, label: nomModule, href, alwaysVisible: isPathUnder(pathname, href) };
  });
  return <Menu tabs={tabs} position="droite" embedded />;
};
