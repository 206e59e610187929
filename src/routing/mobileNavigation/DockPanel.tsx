/*
 * Draws the popover that opens behind the dock's "Menu" button: a column of links, led by the
 * environment switch and followed by the entries that arrangeDock put in `panelItems`. It holds no
 * open state of its own: it has to be rendered inside the Popover.Root of MobileNavigation, which
 * decides whether it shows. A tap on a link goes back through `onChoose`, so that the parent can
 * close the panel.
 */
import { Popover } from "radix-ui";
import { getEnvironmentSwitch } from "@/account/frame/getEnvironmentSwitch";
import { isPathUnder } from "@/core/navigation/appPaths";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { popupLayer } from "@/ui/modal/popupLayer";
import type { DockItem } from "./arrangeDock";
import { DockIcon } from "./DockIcon";

/**
 * `side` points away from the dock: the parent passes "bottom" for a dock at the top of the
 * screen, and "top" otherwise.
 */
type DockPanelProps = { items: readonly DockItem[]; side: "top" | "bottom"; onChoose: () => void };

/** The pages for which the dock has no room. */
export const DockPanel = ({ items, side, onChoose }: DockPanelProps) => {
  const pathname = useWorkspacePathname();
  const environmentSwitch = getEnvironmentSwitch(useTenantSubdomain());
  // The spread comes first so that the fixed `key` and `hasNews` win over fields of the same name.
  // "switch" has to differ from the items' keys, since React tells the lines apart by them.
  const lines = [{ ...environmentSwitch, key: "switch", hasNews: false }, ...items];
  return (
    <Popover.Portal>
      <Popover.Content
        side={side}
        sideOffset={12}
        collisionPadding={8}
        aria-label="Menu"
        className={`${popupLayer} flex max-h-(--radix-popover-content-available-height) w-[calc(100vw-16px)] flex-col overflow-y-auto rounded-card border border-line bg-raised p-2 shadow-float outline-none`}
      >
        {lines.map(({ key, label, href, icon, hasNews }) => (
          <CrossHostLink
            key={key}
            href={href}
            onClick={onChoose}
            aria-current={isPathUnder(pathname, href) ? "page" : undefined}
            className="flex min-h-12 items-center gap-3 rounded-control px-3 active:bg-accent-soft aria-[current]:font-semibold aria-[current]:text-accent"
          >
            <DockIcon icon={icon} size={18} hasNews={hasNews} />
            {label}
          </CrossHostLink>
        ))}
      </Popover.Content>
    </Popover.Portal>
  );
};
