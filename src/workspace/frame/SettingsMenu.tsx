import { Bug } from "lucide-react";
import { type ReactNode, useState } from "react";
import { pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { isPathUnder } from "@/core/navigation/appPaths";
import { dynamic } from "@/core/navigation/dynamic";
import { useWorkspacePathname, useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { MenuModal, type MenuModalItem } from "@/ui/menu/MenuModal";
import { espaceNavItems } from "./espaceNavItems";

const BugReportModal = dynamic(async () => (await import("@/ui/bugReport/BugReportModal")).BugReportModal);

type SettingsMenuProps = {
  /** Draws the button, told whether the current page is one of the menu's. */
  trigger: (isActive: boolean) => ReactNode;
  moreItems?: MenuModalItem[];
};

/** The menu of the workspace itself: its own pages, and the report of a problem. */
export const SettingsMenu = ({ trigger, moreItems = [] }: SettingsMenuProps) => {
  const router = useWorkspaceRouter();
  const pathname = useWorkspacePathname();
  const items = espaceNavItems(useEntitlements());
  /** Undefined until it is first asked for: the form's code comes then. */
  const [isReporting, setIsReporting] = useState<boolean>();
  return (
    <>
      <MenuModal
        ariaLabel="Paramètres de l’espace"
        placement="top-right"
        placementStyle={{ minWidth: 220 }}
        trigger={trigger(items.some(({ href }) => isPathUnder(pathname, href)))}
        items={[
          ...items.map(({ key, label, href, icon: Icon }) => ({
            key,
            label,
            icon: <Icon size={17} strokeWidth={1.75} aria-hidden />,
            onClick: () => pushApplicationRoute(router, href),
          })),
          {
            key: "report",
            label: "Signalement",
            icon: <Bug size={17} strokeWidth={1.75} aria-hidden />,
            onClick: () => setIsReporting(true),
          },
          ...moreItems,
        ]}
      />
      {isReporting !== undefined && <BugReportModal open={isReporting} onClose={() => setIsReporting(false)} />}
    </>
  );
};
