/*
 * Draws the menu of the workspace's settings around a button that the caller supplies, so the side
 * menu and the dock can each give it their own look. Its items run in a fixed order: the choice of
 * workspace, the pages allowed by the entitlements, the problem report, then whatever the caller
 * adds. It also holds the report's form, which is opened from the menu but drawn beside it.
 */
import { Bug, Building2 } from "lucide-react";
import { type ReactNode, useState } from "react";
import { pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { isPathUnder } from "@/core/navigation/appPaths";
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import { useRouter } from "@/core/navigation/routerHooks";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { useWorkspacePathname, useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import type { Espace } from "@/core/records/espace";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { MenuModal, type MenuModalItem } from "@/ui/menu/MenuModal";
import { EspaceIdentity } from "./EspaceIdentity";
import { espaceNavItems } from "./espaceNavItems";

/**
 * Loaded apart from the menu; the state below decides when it is first drawn.
 */
const BugReportModal = dynamic(async () => (await import("@/ui/bugReport/BugReportModal")).BugReportModal);

type SettingsMenuProps = {
  espace: Espace;
  /** Draws the button, told whether the current page is one of the menu's. */
  trigger: (isActive: boolean) => ReactNode;
  /**
   * Placed after the report, in the order given; none by default.
   */
  moreItems?: MenuModalItem[];
};

/** The menu of the workspace itself: its own pages, and the report of a problem. */
export const SettingsMenu = ({ espace, trigger, moreItems = [] }: SettingsMenuProps) => {
  // Two routers are needed: this one goes to the platform's host, the other moves within the
  // workspace.
  const application = useRouter();
  const router = useWorkspaceRouter();
  const pathname = useWorkspacePathname();
  // One list gives both the items and the trigger's active state, so a page that the entitlements
  // leave out neither appears nor marks the button.
  const items = espaceNavItems(useEntitlements());
  /** Undefined until first opened, so that the form's code isn't loaded before. */
  const [isReporting, setIsReporting] = useState<boolean>();
  // The form is a sibling of the menu and not one of its items, so it doesn't depend on the menu
  // staying open. After the first opening it stays mounted and is closed by its open prop alone.
  return (
    <>
      <MenuModal
        ariaLabel="Paramètres de l’espace"
        placement="top-right"
        placementStyle={{ minWidth: 220 }}
        trigger={trigger(items.some(({ href }) => isPathUnder(pathname, href)))}
        heading={<EspaceIdentity espace={espace} />}
        items={[
          {
            key: "espaces",
            label: "Mes espaces",
            icon: <Building2 size={17} strokeWidth={1.75} aria-hidden />,
            onClick: () => application.push(`${canonicalOrigin().origin}/comptes/espaces`),
          },
          ...items.map(({ key, label, href, query = "", icon: Icon }) => ({
            key,
            label,
            icon: <Icon size={17} strokeWidth={1.75} aria-hidden />,
            // The query is joined on only here. The active test above uses the bare href, since it
            // compares paths.
            onClick: () => pushApplicationRoute(router, href + query),
          })),
          {
            key: "report",
            label: "Signalement",
            icon: <Bug size={17} strokeWidth={1.75} aria-hidden />,
            // The first press goes from undefined to true and mounts the form; after a close, a
            // press goes from false to true and shows the same mounted one again.
            onClick: () => setIsReporting(true),
          },
          ...moreItems,
        ]}
      />
      {isReporting !== undefined && <BugReportModal open={isReporting} onClose={() => setIsReporting(false)} />}
    </>
  );
};
