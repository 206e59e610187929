/*
 * Follows the socket's alerts while a user is signed in inside the native shell, and renders
 * nothing. Permission is asked for once a user id is known, and again if it changes; the alerts
 * are also followed anew when the socket is replaced.
 */
import { useEffect, useState } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useAuth } from "@/core/session/contextAuthentification";
import { getNativeBridge } from "@/core/shell/nativeBridge";
import { askAlertPermission, followAlerts } from "./followAlerts";

/** Shows new notifications, messages and service desk offers as system notifications. */
export const AndroidNotifications = () => {
  const { authStatus, utilisateur } = useAuth();
  const { socket } = useSocketContext();
  // Kept in state so that one set lasts as long as the component: the ids already shown survive a
  // new socket.
  const [shownIds] = useState(() => new Set<string>());
  const isActive = getNativeBridge() !== null && authStatus === "authenticated";
  // The effects depend on the id, not on the user object, so an updated profile doesn't start them
  // again.
  const utilisateurId = (isActive && utilisateur?.utilisateurId) || null;

  useEffect(() => (utilisateurId === null ? undefined : askAlertPermission()), [utilisateurId]);
  useEffect(
    () => (utilisateurId === null || !socket ? undefined : followAlerts(socket, shownIds)),
    [utilisateurId, socket, shownIds],
  );
  return null;
};
