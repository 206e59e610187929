import type { Area, RouteContext } from "@platform/core/area";
import { pageOf } from "@platform/core/http/paging";
import { orRefuse } from "@platform/core/refusal";
import { type UserCaller, userScope } from "@platform/core/scopes";
import type { Services } from "@platform/core/services";
import { collection, type Store } from "@platform/core/store";
import { now } from "@platform/core/time";
import type { Notification } from "@/messaging/records/notifications";

/** A notification, and whom it is for. */
type StoredNotification = Notification & { utilisateurId: number };
const notificationRecords = collection<StoredNotification>()("notifications", "notificationId");

/** What the platform tells a person, the newest first. */
export const notifications: Area = ({ get, post, remove }) => {
  get("/notifications", userScope, ({ store, utilisateur: { utilisateurId }, query }) => {
    const newestFirst = store(notificationRecords).where({ utilisateurId }).reverse();
    return pageOf(newestFirst, query, 20).items.map(toNotification);
  });
  get("/notifications/count", userScope, ({ store, utilisateur: { utilisateurId } }) => {
    const own = store(notificationRecords).where({ utilisateurId });
    return { total: own.length, unread: own.filter(({ lu }) => !lu).length };
  });
  get("/notifications/:id", userScope, (context) => toNotification(findOwn(context)));

  remove("/notifications/:id", userScope, (context) => {
    const { notificationId } = findOwn(context);
    context.store(notificationRecords).remove(notificationId);
    tellChange(context, { deleted: notificationId });
  });
  post("/notifications/:id/lu", userScope, (context) => {
    markRead(context.store, findOwn(context));
    // A word that brings no news: nothing new stands where the notification leads.
    tellChange(context, { allRead: false });
  });
  post("/notifications/:id/nonlu", userScope, (context) => {
    const { notificationId } = findOwn(context);
    const unread = context.store(notificationRecords).change(notificationId, { lu: false, readAt: null });
    tellChange(context, toNotification(unread));
  });
  post("/notifications/mark-all-read", userScope, (context) => {
    const { store, utilisateur } = context;
    const unread = store(notificationRecords).where({ utilisateurId: utilisateur.utilisateurId, lu: false });
    for (const notification of unread) markRead(store, notification);
    tellChange(context, { allRead: true });
  });
};

const toNotification = ({ utilisateurId, ...notification }: StoredNotification): Notification => notification;

const findOwn = ({ store, utilisateur, params }: RouteContext & UserCaller) => {
  const notification = store(notificationRecords).get(params.id);
  const isOwn = notification?.utilisateurId === utilisateur.utilisateurId;
  return orRefuse(isOwn ? notification : null, "Cette notification n’existe plus.", "notificationNotFound");
};

const markRead = (store: Store, { notificationId }: Notification) =>
  void store(notificationRecords).change(notificationId, { lu: true, readAt: now() });

const tellChange = ({ realtime, utilisateur }: RouteContext & UserCaller, change: object) =>
  realtime.toUser(utilisateur.utilisateurId, "notification:changed", change);

type NewNotification = Pick<Notification, "typeCode" | "titre" | "message"> &
  Partial<Omit<Notification, "portee">> & {
    portee?: "system";
    /** The workspace that it is about: the application opens its link there. */
    espaceId?: number;
  };

export const addNotification = (
  store: Store,
  utilisateurId: number,
  { espaceId, data = {}, ...notification }: NewNotification,
) =>
  store(notificationRecords).add({
    typeDescription: null,
    porteeDefaut: null,
    data: espaceId ? { ...data, espaceId } : data,
    portee: espaceId ? "espace" : "utilisateur",
    lu: false,
    createdAt: now(),
    readAt: null,
    ...notification,
    utilisateurId,
  });

/** Tells a person something, at once where they are connected. */
export const notify = (
  { store, realtime }: Pick<Services, "store" | "realtime">,
  utilisateurId: number,
  notification: NewNotification,
) => {
  const added = addNotification(store, utilisateurId, notification);
  realtime.toUser(utilisateurId, "notification:changed", toNotification(added));
};
