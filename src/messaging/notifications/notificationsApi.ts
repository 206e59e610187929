import { readErrorAnswer } from "@/core/api/apiAnswer";
import { authenticatedFetch } from "@/core/api/apiClient";
import { create, read, remove } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { ApiHttpError } from "@/core/records/apiErrors";
import { parseNotification, parseNotificationCounts, parseNotificationList } from "../records/notifications";

/** Of a change only the refusal is read: the list follows the realtime event that comes after it. */
const change = async (path: string, init: RequestInit) => {
  const answer = await authenticatedFetch(path, init);
  if (!answer.ok) throw new ApiHttpError(answer.status, await readErrorAnswer(answer));
};

/** What the platform tells the signed-in person. */
export const notificationsApi = Object.freeze({
  fetchNotifications: () =>
    utilisateurClient.request("/notifications?limit=20&offset=0", read).then(parseNotificationList),
  fetchNotificationCounts: () => utilisateurClient.request("/notifications/count", read).then(parseNotificationCounts),
  fetchNotification: (notificationId: number) =>
    utilisateurClient
      .request(`/notifications/${notificationId}`, read)
      .then((data) => parseNotification(data, "data[0]")),
  remove: (notificationId: number) => change(`/notifications/${notificationId}`, remove),
  markRead: (notificationId: number) => change(`/notifications/${notificationId}/lu`, create()),
  markUnread: (notificationId: number) => change(`/notifications/${notificationId}/nonlu`, create()),
  markAllRead: () => change("/notifications/mark-all-read", create()),
});
