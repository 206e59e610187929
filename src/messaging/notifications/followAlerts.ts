/*
 * Carries socket events to the device through the native bridge: a reader makes an alert of the
 * payload, then `show` drops repeated ids and checks the permission. Each exported function
 * returns a clean-up that lowers a flag, which is read again after an await so that work in
 * progress stops there. The caller owns the set of shown ids.
 */
import type { Socket } from "socket.io-client";
import { getNativeBridge } from "@/core/shell/nativeBridge";
import { alertReaders, type DeviceAlert } from "./deviceAlerts";

const reportFailure = (error: unknown) => console.error("[android-notifications] Échec de synchronisation.", error);

/** Requests the notification permission if it was never answered. Returns the clean-up. */
export const askAlertPermission = () => {
  let isWanted = true;
  const ask = async () => {
    const permission = await getNativeBridge()?.checkNotificationPermission();
    if (isWanted && permission?.display === "prompt") await getNativeBridge()?.requestNotificationPermission();
  };
  ask().catch(reportFailure);
  return () => {
    isWanted = false;
  };
};

/** Shows realtime events as system notifications, each id once. Returns the clean-up. */
export const followAlerts = (socket: Pick<Socket, "on" | "off">, shownIds: Set<string>) => {
  let isFollowing = true;

  const show = async ({ id, title, body }: DeviceAlert) => {
    if (!isFollowing || shownIds.has(id)) return;
    // Marked before the first await: two events for one id can both pass the reader's check while
    // their requests are pending, and the second must stop here.
    shownIds.add(id);
    const permission = await getNativeBridge()?.checkNotificationPermission();
    if (isFollowing && permission?.display === "granted")
      await getNativeBridge()?.showNotification(id, title.slice(0, 120), body.slice(0, 300));
  };
  const listeners = alertReaders.map(([event, readAlert]) => {
    const listener = (payload: unknown) =>
      void readAlert(payload, (id) => shownIds.has(id))
        .then((alert) => alert && show(alert))
        .catch(reportFailure);
    // The listener is kept because `off` needs the same function that `on` received.
    return { event, listener };
  });

  for (const { event, listener } of listeners) socket.on(event, listener);
  return () => {
    isFollowing = false;
    for (const { event, listener } of listeners) socket.off(event, listener);
  };
};
