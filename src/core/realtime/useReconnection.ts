import { useRef } from "react";
import type { Socket } from "socket.io-client";
import { useSocketEvent } from "./useSocketEvent";

/** Calls back after a reconnection: the events sent in the meantime were missed. */
export const useReconnection = (socket: Socket | null, onReconnection: () => void) => {
  const wasLost = useRef(false);
  useSocketEvent(socket, "disconnect", () => {
    wasLost.current = true;
  });
  useSocketEvent(socket, "connect", () => {
    if (wasLost.current) onReconnection();
    wasLost.current = false;
  });
};
