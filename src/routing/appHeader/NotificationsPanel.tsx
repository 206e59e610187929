import { useEffect } from "react";
import { NotificationsList } from "@/messaging/notifications/NotificationsList";
import { useNotifContext } from "@/messaging/notifications/NotificationsProvider";

/** The last notifications, which are loaded while this panel shows them. */
const NotificationsPanel = ({ onClose }: { onClose: () => void }) => {
  const { openPanel, closePanel } = useNotifContext();
  useEffect(() => {
    openPanel();
    return closePanel;
  }, [openPanel, closePanel]);
  return <NotificationsList embedded onItemClick={onClose} />;
};

export default NotificationsPanel;
