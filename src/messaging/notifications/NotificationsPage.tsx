/*
 * Shows the notifications as a padded page of its own, behind the guard that asks for an account
 * session.
 */
import { AccountSessionGuard } from "@/ui/page/guards/AccountSessionGuard";
import { NotificationsList } from "./NotificationsList";

/** The notifications outside any workspace. */
const NotificationsPage = () => (
  <AccountSessionGuard>
    <div className="p-4 sm:p-6">
      <NotificationsList />
    </div>
  </AccountSessionGuard>
);

export default NotificationsPage;
