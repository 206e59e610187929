import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { isAllowed, type Requirements } from "../page/guards/isAllowed";
import { MenuBar, type MenuBarProps } from "./MenuBar";
import { filterVisibleMenuTabs } from "./menuTabs";

type MenuProps = MenuBarProps & Omit<Requirements, "href">;

/** The tabs of a module or of a part of a page, as far as the person may use them. */
export const Menu = ({
  tabs,
  configuration = [],
  requiredSystemRoles,
  requiredEspacePermission,
  ...bar
}: MenuProps) => {
  const access = useAccessControl();
  const href = useWorkspacePathname();
  const visibleTabs = filterVisibleMenuTabs(tabs, access);
  const visibleConfiguration = filterVisibleMenuTabs(configuration, access);

  if (!isAllowed({ requiredSystemRoles, requiredEspacePermission, href }, access)) return null;
  if (visibleTabs.length + visibleConfiguration.length === 0) return null;
  return <MenuBar tabs={visibleTabs} configuration={visibleConfiguration} {...bar} />;
};
