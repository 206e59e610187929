/*
 * Renders the dock of a phone, the veil over the page and the panel behind "Menu". The window's
 * width, the host and the unread counts go into arrangeDock, which shares the entries out between
 * dock and panel; findActiveSlot then picks the one place to light from that result and the path.
 * The stored position decides the edge the dock sticks to, the side the panel opens on and,
 * through useDockSpace, the room kept free in the page.
 */
import { Menu } from "lucide-react";
import { Popover } from "radix-ui";
import { useState, useSyncExternalStore } from "react";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import type { SessionUser } from "@/core/records/account";
import { useOwnName } from "@/core/session/useOwnName";
import { useNotifContext } from "@/messaging/notifications/NotificationsProvider";
import { useUnreadMessages } from "@/messaging/useUnreadMessages";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { DockEntry } from "@/ui/menu/DockEntry";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { readMobileNavPosition, subscribeMobileNavPosition } from "@/ui/theme/mobileNavPosition";
import { arrangeDock, type DockItem, findActiveSlot } from "./arrangeDock";
import { DockIcon } from "./DockIcon";
import { DockPanel } from "./DockPanel";
import { useDockSpace } from "./useDockSpace";

/**
 * Stands outside the component so that it stays the same function between renders:
 * useSyncExternalStore subscribes anew whenever it is given another one.
 */
const followWidth = (onChange: () => void) => {
  window.addEventListener("resize", onChange);
  return () => window.removeEventListener("resize", onChange);
};

type MobileNavigationProps = { utilisateur: SessionUser; navItems: readonly DockItem[] };

/** The dock: what a signed-in person reaches with the thumb from every page outside the workspaces. */
const MobileNavigation = ({ utilisateur, navItems }: MobileNavigationProps) => {
  const pathname = useWorkspacePathname();
  const position = useSyncExternalStore(subscribeMobileNavPosition, readMobileNavPosition);
  const { notifCount } = useNotifContext();
  const name = useOwnName(utilisateur);
  // The hooks called inside this object run in the order in which they are written, so none of
  // them may move behind a condition. The width is compared as a number: a resize that leaves
  // innerWidth as it was causes no new render.
  const dock = arrangeDock({
    navItems,
    tenantSubdomain: useTenantSubdomain(),
    width: useSyncExternalStore(followWidth, () => window.innerWidth),
    hasUnreadMessages: Boolean(useUnreadMessages()),
    hasUnreadNotifications: Boolean(notifCount),
  });
  useDockSpace(position);

  // Another page, or another place of the dock, closes the panel.
  const here = `${pathname}:${position}`;
  // Holds the place where the panel was opened instead of a boolean. Opened on "/" with the dock
  // at the bottom, it is "/:bottom"; on "/contact", `here` becomes "/contact:bottom", the two
  // differ, and the panel is closed in that same render without an effect. Choosing a link clears
  // it as well, because a link to the current page leaves `here` unchanged.
  const [openedAt, setOpenedAt] = useState<string | null>(null);
  const isOpen = openedAt === here;
  // An open panel lights "Menu" whatever the page is, which turns off the light of the page's own
  // entry.
  const activeSlot = isOpen ? "menu" : findActiveSlot(pathname, dock);

  // The veil lies at z-8 and the dock at z-9, so the dock stays above it while the panel is open.
  // Popover.Trigger with `asChild` hands its props and its ref to DockEntry, which has to pass
  // them on for the button to work.
  return (
    <Popover.Root open={isOpen} onOpenChange={(opens) => setOpenedAt(opens ? here : null)}>
      {isOpen && <div className="fixed inset-0 z-8 bg-veil transition-opacity starting:opacity-0" />}
      <nav
        data-mobile-dock
        aria-label="Navigation mobile"
        className={`fixed inset-x-0 z-9 grid auto-cols-auto grid-flow-col items-center border-line bg-surface ${
          position === "top"
            ? "top-0 border-b pt-[env(safe-area-inset-top)]"
            : "bottom-0 border-t pb-[env(safe-area-inset-bottom)]"
        }`}
      >
        {dock.dockItems.map(({ key, label, href, icon, hasNews }) => (
          <DockEntry
            key={key}
            label={label}
            href={href}
            isActive={key === activeSlot}
            icon={<DockIcon icon={icon} hasNews={hasNews} />}
          />
        ))}
        <Popover.Trigger asChild>
          <DockEntry
            label="Menu"
            isActive={activeSlot === "menu"}
            icon={<DockIcon icon={Menu} hasNews={dock.panelItems.some(({ hasNews }) => hasNews)} />}
          />
        </Popover.Trigger>
        <CrossHostLink
          href={dock.profileHref}
          aria-label="Profil"
          aria-current={activeSlot === "profile" ? "page" : undefined}
          className="-outline-offset-2 grid min-h-14 place-items-center *:outline-accent *:outline-offset-2 aria-[current]:*:outline-2"
        >
          <AvatarWithStatus
            photoProfil={utilisateur.photo}
            name={name}
            utilisateurId={utilisateur.utilisateurId}
            size={36}
            showStatus
          />
        </CrossHostLink>
      </nav>
      <DockPanel
        items={dock.panelItems}
        side={position === "top" ? "bottom" : "top"}
        onChoose={() => setOpenedAt(null)}
      />
    </Popover.Root>
  );
};

export default MobileNavigation;
