/*
 * Draws the workspace's menu for small screens as a bar of five entries stuck to the bottom. Two
 * of them open something over the page, the modules' sheet and the settings menu, and the others
 * are links. What has no place of its own in the bar, the account and the way out of the split
 * view, is passed to SettingsMenu as extra items. While mounted, the dock also marks the root
 * element, so styles outside it can make room.
 */
import { Bell, CircleUserRound, Columns2, MessageSquare, Settings } from "lucide-react";
import { useEffect } from "react";
import { isPathUnder } from "@/core/navigation/appPaths";
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import { useRouter } from "@/core/navigation/routerHooks";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import type { Espace } from "@/core/records/espace";
import { useNotifContext } from "@/messaging/notifications/NotificationsProvider";
import { useUnreadMessages } from "@/messaging/useUnreadMessages";
import { CountBadge, labelWithCount } from "@/ui/feedback/CountBadge";
import { DockEntry } from "@/ui/menu/DockEntry";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { useSplitWorkspaceControls } from "../split/SplitWorkspaceControls";
import { ModulesSheet } from "./ModulesSheet";
import { SettingsMenu } from "./SettingsMenu";

/** The workspace's menu on a phone, under the thumb. */
export const EspaceDock = ({ espace }: { espace: Espace }) => {
  const application = useRouter();
  // Home is compared for equality, unlike Messages and Notifications. Other pages lie under
  // /espace too, so a test by prefix would mark Home on /espace/messages as well.
  const pathname = useWorkspacePathname();
  const { notifCount } = useNotifContext();
  const unreadMessages = useUnreadMessages();
  // May be absent, which is why it is read with a question mark below.
  const split = useSplitWorkspaceControls();

  // What floats at the bottom of the window makes room for a dock, and what gets the focus isn’t scrolled under it.
  useEffect(() => {
    // One list serves both adding and removing, so a class added here is also taken away on
    // unmount. The root element lies outside what React draws here, and would otherwise keep the
    // classes after the dock has gone.
    const classes = ["has-mobile-navigation", "scroll-pb-20"];
    document.documentElement.classList.add(...classes);
    return () => document.documentElement.classList.remove(...classes);
  }, []);

  // Built at each render, even without split controls, when its onClick is undefined. It is
  // harmless then, because it joins the menu only while the split view is enabled.
  const leaveSplit = {
    key: "split",
    label: "Quitter la vue scindée",
    icon: <Columns2 size={17} strokeWidth={1.75} aria-hidden />,
    onClick: split?.deactivate,
  };
  // Always handed to the settings menu, after the way out of the split view when there is one.
  const account = {
    key: "account",
    label: "Mon compte",
    icon: <CircleUserRound size={17} strokeWidth={1.75} aria-hidden />,
    // The address leads to the platform's own host, so it goes through the application's router
    // and not through a workspace link. The origin is read on the press, not while drawing.
    onClick: () => application.push(`${canonicalOrigin().origin}/comptes/profil`),
  };
  // The grid has five columns for exactly five entries; a sixth would wrap onto a second row and
  // make the dock taller than the room kept for it.
  return (
    <nav
      aria-label="Navigation de l’espace"
      // The dock stands in the room kept for it: without the negative margin, a focused entry would scroll the page.
      className="sticky bottom-0 z-8 grid grid-cols-5 border-line border-t bg-surface pb-[env(safe-area-inset-bottom)] **:-scroll-mb-20"
    >
      <DockEntry
        label="Accueil"
        href="/espace"
        icon={<AvatarWithStatus photoProfil={espace.logoUrl} name={espace.nom} size={20} shape="square" />}
        isActive={pathname === "/espace"}
      />
      <ModulesSheet />
      <DockEntry
        label="Messages"
        aria-label={labelWithCount("Messages", unreadMessages, ["non lu", "non lus"])}
        href="/espace/messages/listes-messages"
        icon={
          <CountBadge count={unreadMessages}>
            <MessageSquare size={20} strokeWidth={1.75} aria-hidden />
          </CountBadge>
        }
        isActive={isPathUnder(pathname, "/espace/messages")}
      />
      <DockEntry
        label="Notifications"
        aria-label={labelWithCount("Notifications", notifCount, ["non lue", "non lues"])}
        href="/espace/notifications"
        icon={
          <CountBadge count={notifCount}>
            <Bell size={20} strokeWidth={1.75} aria-hidden />
          </CountBadge>
        }
        isActive={isPathUnder(pathname, "/espace/notifications")}
      />
      <SettingsMenu
        espace={espace}
        trigger={(isActive) => (
          <DockEntry
            label="Paramètres"
            icon={<Settings size={20} strokeWidth={1.75} aria-hidden />}
            isActive={isActive}
          />
        )}
        moreItems={split?.enabled ? [leaveSplit, account] : [account]}
      />
    </nav>
  );
};
