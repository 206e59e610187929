import { useState } from "react";
import { isPathUnder } from "@/core/navigation/appPaths";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { resolveNotificationChangeRoute } from "@/messaging/notifications/resolveNotificationChangeRoute";
import type { AccountNavItem } from "./accountNavItems";

/** The page that a change is about, or null when it is about none that can be opened. */
const readChangedPath = (payload: unknown) => {
  try {
    return resolveNotificationChangeRoute(payload)?.replace(/[?#].*$/s, "") ?? null;
  } catch {
    return null;
  }
};

/** Which entries of the account's menu have news that the person hasn't gone to see yet. */
export const useNavAlerts = (items: readonly AccountNavItem[], activeItem: AccountNavItem | undefined) => {
  const { socket } = useSocketContext();
  const [alertedKeys, setAlertedKeys] = useState<ReadonlySet<string>>(new Set());

  useSocketEvent(socket, "notification:changed", (payload) => {
    const path = readChangedPath(payload);
    const item = path && items.find(({ href }) => isPathUnder(path, href));
    if (item && item !== activeItem) setAlertedKeys((keys) => new Set(keys).add(item.key));
  });

  const clearAlert = (key: string) => setAlertedKeys((keys) => new Set([...keys].filter((other) => other !== key)));
  return { alertedKeys, clearAlert };
};
