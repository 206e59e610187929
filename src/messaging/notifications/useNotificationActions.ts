import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { ApiHttpError } from "@/core/records/apiErrors";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useAction } from "@/ui/data/useAction";
import { showToast } from "@/ui/toasts/showToast";
import type { Notification } from "../records/notifications";
import { notificationKeys } from "./NotificationsProvider";
import { notificationDestination } from "./notificationDestination";
import { notificationsApi } from "./notificationsApi";

// Mostly no `invalidates`: the list is refreshed by the realtime event that follows each change.
const options = { failure: "La notification n’a pas pu être modifiée.", reloadsIfLost: notificationKeys };

/** The actions of the notification list. `onDone` lets a panel close after one. */
export const useNotificationActions = (onDone: (() => void) | null) => {
  const router = useAnswerRouter();
  const tenantSubdomain = useTenantSubdomain();
  const { contexte, espaces } = useEspaceActive();

  const done = () => onDone?.();
  const navigate = (notification: Notification) => {
    done();
    try {
      router.push(
        notificationDestination(notification, tenantSubdomain, contexte?.espace.sousDomaine ?? null, espaces),
      );
    } catch (error) {
      console.error("Une notification mène à une page invalide", error);
      showToast("error", "Cette notification ne peut pas être ouverte.");
    }
  };
  return {
    open: useRowAction(notificationsApi.markRead, navigate),
    // Reloaded before it ends, which gives the focus of the row that goes to the title.
    remove: useRowAction(notificationsApi.remove, done, notificationKeys),
    markUnread: useRowAction(notificationsApi.markUnread, done),
    markAllRead: useAction(notificationsApi.markAllRead, options).run,
    openAll: () => {
      done();
      router.push("/notifications");
    },
  };
};
export type NotificationActions = ReturnType<typeof useNotificationActions>;

/** `onAnswer` follows any answer, a refusal too, but not a network failure. */
const useRowAction = (
  send: (id: number) => Promise<void>,
  onAnswer: (notification: Notification) => void,
  invalidates?: typeof notificationKeys,
) =>
  useAction(({ notificationId }: Notification) => send(notificationId), {
    keyOf: ({ notificationId }) => notificationId,
    ...options,
    invalidates,
    onSuccess: (_result, notification) => onAnswer(notification),
    onError: (error, notification) => error instanceof ApiHttpError && onAnswer(notification),
  }).run;
