import { Bell } from "lucide-react";
import { Popover } from "radix-ui";
import { useEffect, useState } from "react";
import { dynamic } from "@/core/navigation/dynamic";
import { useNotifContext } from "@/messaging/notifications/NotificationsProvider";
import { HeaderIconButton } from "./HeaderIconButton";
import { HeaderPopover } from "./HeaderPopover";

const NotificationsList = dynamic(
  async () => (await import("@/messaging/notifications/NotificationsList")).NotificationsList,
);

/** The last notifications, under the bell. */
export const NotificationsMenu = () => {
  const { notifCount, openPanel, closePanel } = useNotifContext();
  const [isOpen, setIsOpen] = useState(false);
  // The list is loaded while a panel shows it.
  useEffect(() => {
    if (!isOpen) return;
    openPanel();
    return closePanel;
  }, [isOpen, openPanel, closePanel]);

  return (
    <Popover.Root open={isOpen} onOpenChange={setIsOpen}>
      <Popover.Trigger asChild>
        <HeaderIconButton label="Notifications" count={notifCount}>
          <Bell size={20} strokeWidth={1.75} aria-hidden />
        </HeaderIconButton>
      </Popover.Trigger>
      <HeaderPopover align="end" aria-label="Notifications" className="w-100 p-4">
        <NotificationsList embedded onItemClick={() => setIsOpen(false)} />
      </HeaderPopover>
    </Popover.Root>
  );
};
