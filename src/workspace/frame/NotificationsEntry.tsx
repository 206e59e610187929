/*
 * Draws the side menu's notifications entry and the panel it opens. One open state drives both the
 * popover and the provider: an effect tells the provider when the panel opens and closes, and the
 * provider gives back the count for the badge.
 */
import { Bell } from "lucide-react";
import { Popover } from "radix-ui";
import { useEffect, useState } from "react";
import { isPathUnder } from "@/core/navigation/appPaths";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { useNotifContext } from "@/messaging/notifications/NotificationsProvider";
import { CountBadge, labelWithCount } from "@/ui/feedback/CountBadge";
import { HeaderPopover } from "@/ui/menu/HeaderPopover";
import { AsideEntry } from "./AsideEntry";

/**
 * The import is split off from the menu's code, and the named export is picked out because dynamic
 * is given the component itself.
 */
const NotificationsList = dynamic(
  async () => (await import("@/messaging/notifications/NotificationsList")).NotificationsList,
);

/** The notifications, in a panel beside the menu. */
export const NotificationsEntry = () => {
  const pathname = useWorkspacePathname();
  const { notifCount, openPanel, closePanel } = useNotifContext();
  const [isOpen, setIsOpen] = useState(false);
  // The list loads while a panel shows it.
  useEffect(() => {
    // While closed there is nothing to undo. While open, closePanel is returned as the cleanup, so
    // it runs on closing and also when the entry is unmounted with its panel open. It would run
    // too if either function changed identity, followed by a new openPanel.
    if (!isOpen) return;
    openPanel();
    return closePanel;
  }, [isOpen, openPanel, closePanel]);

  // Pressing an item sets the same state as closing the popover, so the provider is told in that
  // case too.
  return (
    <Popover.Root open={isOpen} onOpenChange={setIsOpen}>
      <Popover.Trigger asChild>
        <AsideEntry
          label="Notifications"
          aria-label={labelWithCount("Notifications", notifCount, ["non lue", "non lues"])}
          icon={
            <CountBadge count={notifCount}>
              <Bell size={20} strokeWidth={1.75} aria-hidden />
            </CountBadge>
          }
          isActive={isPathUnder(pathname, "/espace/notifications")}
        />
      </Popover.Trigger>
      <HeaderPopover side="right" align="end" aria-label="Notifications" className="w-100 p-4">
        <NotificationsList embedded onItemClick={() => setIsOpen(false)} />
      </HeaderPopover>
    </Popover.Root>
  );
};
