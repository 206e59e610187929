import { useRouter } from "@/core/navigation/routerHooks";
import { useTenantSubdomain } from "@/core/navigation/useTenantSubdomain";
import { ApiNetworkError } from "@/core/records/apiErrors";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import type { Notification } from "../records/notifications";
import { notificationDestination } from "./notificationDestination";
import { notificationsApi } from "./notificationsApi";

/** Waits for a change and tells its failure. What follows an answer, even a refusal, doesn't follow a silence. */
const isAnswered = async (change: Promise<void>) => {
  try {
    await change;
  } catch (error) {
    showToast("error", getErrorMessage(error, "La notification n’a pas pu être modifiée."));
    return !(error instanceof ApiNetworkError);
  }
  return true;
};

/** What can be done with a notification; `onDone` hears of it, so that a panel can close. */
export const useNotificationActions = (onDone: (() => void) | null) => {
  const router = useRouter();
  const tenantSubdomain = useTenantSubdomain();
  const { contexte } = useEspaceActive();

  return {
    open: async (notification: Notification) => {
      if (!(await isAnswered(notificationsApi.markRead(notification.notificationId)))) return;
      onDone?.();
      try {
        router.push(notificationDestination(notification, tenantSubdomain, contexte?.espace.sousDomaine ?? null));
      } catch (error) {
        console.error("Une notification mène à une page invalide", error);
        showToast("error", "Cette notification ne peut pas être ouverte.");
      }
    },
    remove: async ({ notificationId }: Notification) => {
      if (await isAnswered(notificationsApi.remove(notificationId))) onDone?.();
    },
    markUnread: async ({ notificationId }: Notification) => {
      if (await isAnswered(notificationsApi.markUnread(notificationId))) onDone?.();
    },
    markAllRead: () => isAnswered(notificationsApi.markAllRead()),
    openAll: () => {
      onDone?.();
      router.push("/notifications");
    },
  };
};

export type NotificationActions = ReturnType<typeof useNotificationActions>;
