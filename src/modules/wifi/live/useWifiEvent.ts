import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { WifiEventPayloads } from "../records/events";

/** Listens to an event unless `listener` is null. Like the module’s answers, its fields are taken as they come. */
export const useWifiEvent = <Name extends keyof WifiEventPayloads>(
  name: Name,
  listener: ((payload: WifiEventPayloads[Name]) => void) | null,
) => {
  const { socket } = useSocketContext();
  useSocketEvent(listener && socket, name, (payload) => {
    if (isPlainObject(payload)) listener?.(payload as WifiEventPayloads[Name]);
  });
};
