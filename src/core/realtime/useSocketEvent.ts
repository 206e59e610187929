import { useEffect, useEffectEvent } from "react";
import type { Socket } from "socket.io-client";
import type { ServerEvent } from "../records/realtimeEvents";

type SocketEvent = ServerEvent | "connect" | "disconnect";

/** Listens to one or several realtime events while the component is mounted. The payload is unchecked input. */
export const useSocketEvent = (
  socket: Socket | null,
  events: SocketEvent | readonly SocketEvent[],
  listener: (payload: unknown) => void,
) => {
  const onEvent = useEffectEvent(listener);
  // Joined, so that a list written inline doesn't subscribe again at every render.
  const joinedEvents = [events].flat().join(" ");
  useEffect(() => {
    if (!socket || !joinedEvents) return;
    const names = joinedEvents.split(" ");
    const receive = (payload: unknown) => onEvent(payload);
    for (const name of names) socket.on(name, receive);
    return () => {
      for (const name of names) socket.off(name, receive);
    };
  }, [socket, joinedEvents]);
};
