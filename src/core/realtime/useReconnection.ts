import { useRef } from "react";
import type { Socket } from "socket.io-client";
import { useSocketEvent } from "./useSocketEvent";

/** Calls back when a lost connection is there again: what happened in the meantime was not announced. */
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
