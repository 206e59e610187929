import type { Notification } from "../records/notifications";

/** Today's notifications, then the earlier ones, in the server's order. An empty group is left out. */
export const groupNotifications = (notifications: readonly Notification[], now: Date) => {
  const midnight = new Date(now).setHours(0, 0, 0, 0);
  const isOfToday = ({ createdAt }: Notification) => createdAt !== null && Date.parse(createdAt) >= midnight;
  return [
    { titre: "Aujourd’hui", notifications: notifications.filter(isOfToday) },
    { titre: "Plus tôt", notifications: notifications.filter((notification) => !isOfToday(notification)) },
  ].filter((group) => group.notifications.length > 0);
};
