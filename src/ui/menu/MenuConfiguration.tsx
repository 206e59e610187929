import { Settings } from "lucide-react";
import { pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { InfosIcon } from "../buttons/InfosIcon";
import { isActiveTab } from "./activeTab";
import { MenuModal } from "./MenuModal";
import { textOf } from "./menuEntry";
import type { MenuTab } from "./menuTabs";
import { tabLook } from "./tabLook";

type MenuConfigurationProps = { entries: readonly MenuTab[]; activeHref: string };

/** The settings of the module, behind the last button of its menu. */
export const MenuConfiguration = ({ entries, activeHref }: MenuConfigurationProps) => {
  const router = useWorkspaceRouter();
  const isActive = entries.some((entry) => isActiveTab(entry, activeHref));
  return (
    <span className="menu-header-configuration shrink-0">
      <MenuModal
        trigger={
          <button type="button" aria-label="Configuration" className={`menu-header-trigger ${tabLook(isActive)}`}>
            <InfosIcon labelIcon="Configurations">
              <Settings size={18} strokeWidth={1.75} aria-hidden />
            </InfosIcon>
          </button>
        }
        items={entries.map(({ key, href, onClick, ...entry }, index) => ({
          key: key ?? href ?? `configuration-${index}`,
          label: textOf(entry),
          icon: entry.icon,
          disabled: entry.disabled,
          onClick: onClick ?? (() => href && pushApplicationRoute(router, href)),
        }))}
      />
    </span>
  );
};
