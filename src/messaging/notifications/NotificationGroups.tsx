/*
 * Shows the loaded notifications in titled groups, all of them or the unread ones only. The filter
 * runs on what is loaded, while the unread count and the state of the earlier pages come from the
 * provider, so an empty result can be told from a list that isn't fully loaded.
 */
import type { Notification } from "../records/notifications";
import { groupNotifications } from "./groupNotifications";
import { NotificationRow } from "./NotificationRow";
import { useNotifContext } from "./NotificationsProvider";
import type { NotificationActions } from "./useNotificationActions";

type NotificationGroupsProps = {
  notifications: readonly Notification[];
  isUnreadOnly: boolean;
  actions: NotificationActions;
};

export const NotificationGroups = ({ notifications, isUnreadOnly, actions }: NotificationGroupsProps) => {
  const shown = isUnreadOnly ? notifications.filter(({ lu }) => !lu) : notifications;
  const { notifCount, earlier } = useNotifContext();
  // No unread row among the loaded ones doesn't prove that all is read. With 20 read rows loaded
  // and a count of 1, nothing is said, since the unread one stands further down.
  if (shown.length === 0) return notifCount ? null : <p className="text-muted">Vous avez tout lu.</p>;
  // Grouped after the filter, so a heading's number counts the rows shown under it.
  const groups = groupNotifications(shown, new Date());
  return (
    <div className="flex flex-col gap-6">
      {groups.map((group) => (
        <section key={group.titre} aria-label={group.titre}>
          <h2 className="mb-2 flex items-baseline gap-2 font-semibold text-muted text-sm">
            {group.titre}
            {/* More may follow in the last group. */}
            {!(earlier.hasNextPage && group === groups.at(-1)) && (
              <span className="tabular-nums">{group.notifications.length}</span>
            )}
          </h2>
          <ul className="flex flex-col gap-1">
            {group.notifications.map((notification) => (
              <NotificationRow key={notification.notificationId} notification={notification} actions={actions} />
            ))}
          </ul>
        </section>
      ))}
    </div>
  );
};
