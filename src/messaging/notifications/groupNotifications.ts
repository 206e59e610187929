import type { Notification } from "../records/notifications";

/** The notifications of today, then the others, each in the order in which they came; a group without any is left out. */
export const groupNotifications = (notifications: readonly Notification[], now: Date) => {
  const midnight = new Date(now).setHours(0, 0, 0, 0);
  const isOfToday = ({ createdAt }: Notification) => createdAt !== null && Date.parse(createdAt) >= midnight;
  return [
    { titre: "Aujourd’hui", notifications: notifications.filter(isOfToday) },
    { titre: "Plus tôt", notifications: notifications.filter((notification) => !isOfToday(notification)) },
  ].filter((group) => group.notifications.length > 0);
};
