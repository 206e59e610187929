/*
 * Refreshes the message queries whenever the socket reports a change, and decides whether the dock
 * shows at all. The account's entries get their `hasNews` flag here, from the alerted keys and the
 * current page, before they go down to MobileNavigation.
 */
import { useQueryClient } from "@tanstack/react-query";
import { useAccountNavItems } from "@/account/frame/useAccountNavItems";
import { useNavAlerts } from "@/account/frame/useNavAlerts";
import { isPathUnder } from "@/core/navigation/appPaths";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { useAuth } from "@/core/session/contextAuthentification";
import { useUI } from "@/ui/theme/UIProvider";

const MobileNavigation = dynamic(() => import("./MobileNavigation"), { silent: true });

/** Keeps the counts of messages true on every page, and gives those who are signed in their dock on a phone. */
export const MobileNavigationController = () => {
  const pathname = useWorkspacePathname();
  const { utilisateur } = useAuth();
  const { isMobile } = useUI();
  const navItems = useAccountNavItems();
  const activeItem = navItems.find(({ href }) => isPathUnder(pathname, href));
  const { alertedKeys } = useNavAlerts(navItems, activeItem);

  const queryClient = useQueryClient();
  const { socket } = useSocketContext();
  // Invalidating matches by prefix, so longer keys that begin with these two parts are refreshed
  // as well. The counts come from the server again rather than from the event, and "connect" makes
  // up for events missed before the connection stood.
  const refreshMessages = () => {
    queryClient.invalidateQueries({ queryKey: ["messages", "unreadCount"] });
    queryClient.invalidateQueries({ queryKey: ["messages", "conversationPage"] });
  };
  useSocketEvent(
    socket,
    ["connect", "message:changed", "message:notify", "message:new", "message:read", "session:update"],
    refreshMessages,
  );

  // This has to stay below the hooks: React needs the same ones on each render, and the refresh
  // must go on where no dock shows. The entry of the current page gets no dot; comparing by
  // identity works because `activeItem` was found in this same array.
  if (!isMobile || !utilisateur || isPathUnder(pathname, "/espace")) return null;
  return (
    <MobileNavigation
      utilisateur={utilisateur}
      navItems={navItems.map((item) => ({ ...item, hasNews: item !== activeItem && alertedKeys.has(item.key) }))}
    />
  );
};
