import { Bell, Building2, House, type LucideIcon, MessageSquare } from "lucide-react";
import { isPathUnder } from "@/core/navigation/appPaths";

export type DockItem = {
  key: string;
  label: string;
  href: string;
  icon: LucideIcon;
  /** Something happened there that the person hasn't seen yet. */
  hasNews: boolean;
};

type DockContent = {
  /** The entries of the account's menu. */
  navItems: readonly DockItem[];
  /** The workspace on whose own host the application stands, or null on the platform's host. */
  tenantSubdomain: string | null;
  width: number;
  hasUnreadMessages: boolean;
  hasUnreadNotifications: boolean;
};

const slotWidth = 60;

/** What stands in the dock itself, between the first entry and "Menu", and what opens behind "Menu". */
export const arrangeDock = ({ navItems, tenantSubdomain, width, ...news }: DockContent) => {
  const isOnPlatform = tenantSubdomain === null;
  const home = { key: "home", label: "Accueil", href: "/", icon: House, hasNews: false };
  const espace = {
    key: "espace",
    label: "Mon Espace",
    href: isOnPlatform ? "/comptes/espaces" : "/espace",
    icon: Building2,
    hasNews: false,
  };
  const notifications = {
    key: "NotificationsList",
    label: "Notification",
    href: "/notifications",
    icon: Bell,
    hasNews: news.hasUnreadNotifications,
  };
  const messages = {
    key: "messages",
    label: "Messages",
    href: isOnPlatform ? "/comptes/messages" : "/espace/messages",
    icon: MessageSquare,
    hasNews: news.hasUnreadMessages,
  };

  // Beside these entries the dock holds "Menu" and the person's picture.
  const hasRoomForAnother = width >= (3 + 1 + 2) * slotWidth;
  const inDock = navItems.filter(({ key }) => hasRoomForAnother && key === "mediatheques");
  return {
    dockItems: [home, espace, ...inDock, notifications],
    panelItems: [messages, ...navItems.filter((item) => !inDock.includes(item))],
    profileHref: isOnPlatform ? "/comptes/profil" : "/espace",
  };
};

/** The one place of the dock that is lit on a page: an entry's key, "menu", "profile", or none. */
export const findActiveSlot = (
  pathname: string,
  { dockItems, panelItems, profileHref }: ReturnType<typeof arrangeDock>,
) => {
  const isHere = ({ href }: { href: string }) => isPathUnder(pathname, href);
  if (panelItems.some(isHere)) return "menu";
  return isHere({ href: profileHref }) ? "profile" : dockItems.find(isHere)?.key;
};
