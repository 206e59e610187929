import { useInfiniteQuery, useQuery, useQueryClient } from "@tanstack/react-query";
import {
  type ComponentProps,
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
import type { EndlessEnd } from "@/ui/data/useEndlessEspaceQuery";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import type { Notification } from "../records/notifications";
import { notificationsApi, notificationsPage } from "./notificationsApi";

type NotificationsProviderProps = PropsWithChildren<{
  /** Passed in, because it reads the module registry, which is above this folder. */
  ModuleLogo: ComponentType<{ moduleKey: ModuleKey; size: number }>;
}>;

type NotificationsContextValue = Pick<NotificationsProviderProps, "ModuleLogo"> & {
  /** Null until they are loaded, and while nobody is signed in; so is the count. */
  notifications: Notification[] | null;
  notificationsError: string | null;
  /** Loads the earlier ones, for `EndlessEnd`. */
  earlier: ComponentProps<typeof EndlessEnd>["query"];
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

/** One that arrives between two pages moves the last of the first page into the second one. */
const joinPages = (pages: readonly Notification[][]) => [
  ...new Map(pages.flat().map((notification) => [notification.notificationId, notification])).values(),
];

const showsNotifications = (path: string) =>
  isPathUnder(path, "/notifications") || isPathUnder(path, "/espace/notifications");

/** The user's notifications: the unread count at all times, the list only while it is shown. */
export const NotificationsProvider = ({ ModuleLogo, children }: NotificationsProviderProps) => {
  const queryClient = useQueryClient();
  const pathname = usePathname();
  const { authStatus, utilisateur } = useAuth();
  const { socket } = useSocketContext();
  // A pane may show the list as well: it still does once the panel beside it is closed.
  const [openLists, setOpenLists] = useState(0);
  const isPanelOpen = openLists > 0;
  const isSignedIn = authStatus === "authenticated" && utilisateur !== null;

  const list = useInfiniteQuery({
    queryKey: listKey,
    queryFn: ({ pageParam: offset }) => notificationsApi.fetchNotifications(offset),
    initialPageParam: 0,
    getNextPageParam: (last, pages) => (last.length === notificationsPage ? pages.flat().length : null),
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
      openPanel: () => setOpenLists((count) => count + 1),
      closePanel: () => setOpenLists((count) => Math.max(0, count - 1)),
      togglePanel: () => setOpenLists((count) => (count > 0 ? 0 : 1)),
    }),
    [],
  );
  const { data, error, hasNextPage, isFetchingNextPage, isFetchNextPageError, fetchNextPage } = list;
  const notifications = useMemo(() => (isSignedIn && data ? joinPages(data.pages) : null), [isSignedIn, data]);
  const notificationsError =
    error && !isFetchNextPageError ? getErrorMessage(error, "Le chargement des notifications a échoué.") : null;
  const earlier = useMemo(
    () => ({ hasNextPage, isFetchingNextPage, isFetchNextPageError, fetchNextPage }),
    [hasNextPage, isFetchingNextPage, isFetchNextPageError, fetchNextPage],
  );
  const notifCount = isSignedIn ? (counts.data?.unread ?? null) : null;
  const value = useMemo(
    () => ({
      ...{ notifications, notificationsError, earlier, notifCount, isPanelOpen },
      ...panel,
      refetchNotifications,
      ModuleLogo,
    }),
    [notifications, notificationsError, earlier, notifCount, isPanelOpen, panel, refetchNotifications, ModuleLogo],
  );
  return <NotificationsContext value={value}>{children}</NotificationsContext>;
};

export const useNotifContext = () => {
  const value = useContext(NotificationsContext);
  if (!value) throw new Error("useNotifContext doit être utilisé dans NotificationsProvider.");
  return value;
};
