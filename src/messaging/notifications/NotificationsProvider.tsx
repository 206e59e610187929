import { useQuery, useQueryClient } from "@tanstack/react-query";
import {
  type ComponentType,
  createContext,
  type PropsWithChildren,
  useCallback,
  useContext,
  useMemo,
  useState,
} from "react";
import { refreshQueries } from "@/core/api/queryClient";
import { isPathUnder } from "@/core/navigation/appPaths";
import { usePathname } from "@/core/navigation/routerHooks";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { useAuth } from "@/core/session/contextAuthentification";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import type { Notification } from "../records/notifications";
import { notificationsApi } from "./notificationsApi";

type NotificationsProviderProps = PropsWithChildren<{
  /** Passed in, because it reads the module registry, which is above this folder. */
  ModuleLogo: ComponentType<{ moduleKey: ModuleKey; size: number }>;
}>;

type NotificationsContextValue = Pick<NotificationsProviderProps, "ModuleLogo"> & {
  /** Null until they are loaded, and while nobody is signed in; so is the count. */
  notifications: Notification[] | null;
  notificationsError: string | null;
  /** How many are unread. */
  notifCount: number | null;
  isPanelOpen: boolean;
  openPanel: () => void;
  closePanel: () => void;
  togglePanel: () => void;
  refetchNotifications: () => Promise<void>;
};

const NotificationsContext = createContext<NotificationsContextValue | null>(null);

const listKey = ["NotificationsList"];
const countsKey = ["notificationCounts"];
export const notificationKeys = [countsKey, listKey];

const refreshEvents = [
  "connect",
  "notification:changed",
  "contact:changed",
  "compte:verification:approved",
  "compte:verification:rejected",
  "module:availabilityChanged",
] as const;

const showsNotifications = (path: string) =>
  isPathUnder(path, "/notifications") || isPathUnder(path, "/espace/notifications");

/** The user's notifications: the unread count at all times, the list only while it is shown. */
export const NotificationsProvider = ({ ModuleLogo, children }: NotificationsProviderProps) => {
  const queryClient = useQueryClient();
  const pathname = usePathname();
  const { authStatus, utilisateur } = useAuth();
  const { socket } = useSocketContext();
  const [isPanelOpen, setIsPanelOpen] = useState(false);
  const isSignedIn = authStatus === "authenticated" && utilisateur !== null;

  const list = useQuery({
    queryKey: listKey,
    queryFn: notificationsApi.fetchNotifications,
    enabled: isSignedIn && (isPanelOpen || showsNotifications(pathname)),
    staleTime: 15_000,
  });
  const counts = useQuery({
    queryKey: countsKey,
    queryFn: notificationsApi.fetchNotificationCounts,
    enabled: isSignedIn,
    staleTime: 30_000,
  });

  // While the list isn't shown, it is only marked stale.
  const refetchNotifications = useCallback(async () => {
    await Promise.all(notificationKeys.map((key) => refreshQueries(queryClient, key)));
  }, [queryClient]);
  useSocketEvent(socket, refreshEvents, refetchNotifications);

  const panel = useMemo(
    () => ({
      openPanel: () => setIsPanelOpen(true),
      closePanel: () => setIsPanelOpen(false),
      togglePanel: () => setIsPanelOpen((isOpen) => !isOpen),
    }),
    [],
  );
  const notifications = isSignedIn ? (list.data ?? null) : null;
  const notificationsError = list.error && getErrorMessage(list.error, "Le chargement des notifications a échoué.");
  const notifCount = isSignedIn ? (counts.data?.unread ?? null) : null;
  const value = useMemo(
    () => ({ notifications, notificationsError, notifCount, isPanelOpen, ...panel, refetchNotifications, ModuleLogo }),
    [notifications, notificationsError, notifCount, isPanelOpen, panel, refetchNotifications, ModuleLogo],
  );
  return <NotificationsContext value={value}>{children}</NotificationsContext>;
};

export const useNotifContext = () => {
  const value = useContext(NotificationsContext);
  if (!value) throw new Error("useNotifContext doit être utilisé dans NotificationsProvider.");
  return value;
};
