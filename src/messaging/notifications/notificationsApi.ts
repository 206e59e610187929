/*
 * Gathers the notification requests. Reads go through utilisateurClient and a parser, so callers
 * receive checked records. Changes go through `change`, which resolves to nothing on success and
 * throws ApiHttpError on a refusal; useNotificationActions relies on that type to tell a refusal
 * from a network failure.
 */
import { authenticatedFetch } from "@/core/api/apiClient";
import { create, read, remove } from "@/core/api/requestInits";
import { readErrorAnswer } from "@/core/api/transport/apiAnswer";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { ApiHttpError } from "@/core/records/apiErrors";
import { parseNotification, parseNotificationCounts, parseNotificationList } from "../records/notifications";

/** Only a refusal is read from the answer: the list is refreshed by the realtime event. */
const change = async (path: string, init: RequestInit) => {
  const answer = await authenticatedFetch(path, init);
  // The error's content comes from the body, so it is read before the throw.
  if (!answer.ok) throw new ApiHttpError(answer.status, await readErrorAnswer(answer));
};

/** How many notifications are loaded at a time. */
export const notificationsPage = 20;

export const notificationsApi = Object.freeze({
  // The offset counts notifications, not pages: with 20 at a time, the third page starts at 40.
  fetchNotifications: (offset: number) =>
    utilisateurClient
      .request(`/notifications?limit=${notificationsPage}&offset=${offset}`, read)
      .then(parseNotificationList),
  fetchNotificationCounts: () => utilisateurClient.request("/notifications/count", read).then(parseNotificationCounts),
  fetchNotification: (notificationId: number) =>
    utilisateurClient.request(`/notifications/${notificationId}`, read).then(parseNotification),
  remove: (notificationId: number) => change(`/notifications/${notificationId}`, remove),
  markRead: (notificationId: number) => change(`/notifications/${notificationId}/lu`, create()),
  markUnread: (notificationId: number) => change(`/notifications/${notificationId}/nonlu`, create()),
  markAllRead: () => change("/notifications/mark-all-read", create()),
});
