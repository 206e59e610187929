import { useQuery, useQueryClient } from "@tanstack/react-query";
import { createContext, type PropsWithChildren, useCallback, useContext, useMemo, useState } from "react";
import { isPathUnder } from "@/core/navigation/appPaths";
import { usePathname } from "@/core/navigation/routerHooks";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { useAuth } from "@/core/session/contextAuthentification";
import { errorMessageOrFallback } from "@/ui/form/valueFormatting";
import type { Notification } from "../records/notifications";
import { notificationsApi } from "./notificationsApi";

type NotificationsContextValue = {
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

const showsNotifications = (path: string) =>
  isPathUnder(path, "/notifications") || isPathUnder(path, "/espace/notifications");

/** The person's notifications: the count at all times, the list while something shows it. */
export const NotificationsProvider = ({ children }: PropsWithChildren) => {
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

  // What nobody looks at is only marked as out of date.
  const refetchNotifications = useCallback(async () => {
    await Promise.all([countsKey, listKey].map((queryKey) => queryClient.invalidateQueries({ queryKey })));
  }, [queryClient]);
  useSocketEvent(socket, "notification:changed", refetchNotifications);
  useSocketEvent(socket, "contact:changed", refetchNotifications);
  useSocketEvent(socket, "compte:verification:approved", refetchNotifications);
  useSocketEvent(socket, "compte:verification:rejected", refetchNotifications);
  useSocketEvent(socket, "module:availabilityChanged", refetchNotifications);
  // What came while there was no connection was told to nobody.
  useSocketEvent(socket, "connect", refetchNotifications);

  const panel = useMemo(
    () => ({
      openPanel: () => setIsPanelOpen(true),
      closePanel: () => setIsPanelOpen(false),
      togglePanel: () => setIsPanelOpen((isOpen) => !isOpen),
    }),
    [],
  );
  const notifications = isSignedIn ? (list.data ?? null) : null;
  const notificationsError =
    list.error && errorMessageOrFallback(list.error, "Le chargement des notifications a échoué.");
  const notifCount = isSignedIn ? (counts.data?.unread ?? null) : null;
  const value = useMemo(
    () => ({ notifications, notificationsError, notifCount, isPanelOpen, ...panel, refetchNotifications }),
    [notifications, notificationsError, notifCount, isPanelOpen, panel, refetchNotifications],
  );
  return <NotificationsContext value={value}>{children}</NotificationsContext>;
};

export const useNotifContext = () => {
  const value = useContext(NotificationsContext);
  if (!value) throw new Error("useNotifContext doit être utilisé dans NotificationsProvider.");
  return value;
};
