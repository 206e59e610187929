import { useEffect, useEffectEvent } from "react";
import type { Socket } from "socket.io-client";

/**
 * Listens to an event of the realtime connection while the component shows, and while there is a connection.
 * What arrives is the server's word, unread: the listener checks what it takes from it.
 */
export const useSocketEvent = (socket: Socket | null, event: string, listener: (payload: unknown) => void) => {
  const onEvent = useEffectEvent(listener);
  useEffect(() => {
    if (!socket) return;
    const receive = (payload: unknown) => onEvent(payload);
    socket.on(event, receive);
    return () => {
      socket.off(event, receive);
    };
  }, [socket, event]);
};
