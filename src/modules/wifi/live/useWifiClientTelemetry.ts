import { useEffect, useMemo, useState } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useReconnection } from "@/core/realtime/useReconnection";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import type { WifiObservation } from "../records/events";
import {
  type LiveRouters,
  listClients,
  noRouters,
  type ObservedClient,
  sessionSecondsAt,
  withClientEvent,
  withPresence,
  withSnapshot,
} from "./liveClients";
import { useWifiEvent } from "./useWifiEvent";

type TelemetryOptions = {
  /** Null for every site of the workspace. */
  siteId: number | null;
  deviceId?: number | null;
  enabled?: boolean;
};

/** A router reports every few seconds. After this long without a report, nobody is connected. */
const longestWaitSeconds = 5;

/** The clients connected now. Nothing is fetched: the list fills as the routers report. It renders every second. */
export const useWifiClientTelemetry = ({ siteId, deviceId = null, enabled = true }: TelemetryOptions) => {
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const [routers, setRouters] = useState(noRouters);
  const [clockMs, setClockMs] = useState(Date.now);
  const [waitedSeconds, setWaitedSeconds] = useState(0);
  const restart = () => {
    setRouters(noRouters);
    setWaitedSeconds(0);
  };

  const scope = `${espaceId}:${siteId}:${deviceId}`;
  const [listedScope, setListedScope] = useState(scope);
  if (listedScope !== scope) {
    setListedScope(scope);
    restart();
  }
  // A router may have gone offline unseen, and would keep its clients for good.
  useReconnection(useSocketContext().socket, restart);

  const listenWith = <Event extends Pick<WifiObservation, "deviceId"> & Partial<WifiObservation>>(
    apply: (routers: LiveRouters, event: Event) => LiveRouters,
  ) =>
    enabled
      ? (event: Event) => {
          if (fits(siteId, event.siteId) && fits(deviceId, event.deviceId)) setRouters((held) => apply(held, event));
        }
      : null;
  useWifiEvent("wifi:clientTelemetry", listenWith(withSnapshot));
  useWifiEvent("wifi:clientLifecycle", listenWith(withClientEvent));
  useWifiEvent("wifi:devicePresence", listenWith(withPresence));

  useEffect(() => {
    if (!enabled) return;
    const timer = setInterval(() => {
      setClockMs(Date.now());
      setWaitedSeconds((seconds) => seconds + 1);
    }, 1000);
    return () => {
      clearInterval(timer);
      // Also for a page that its pane hides: it keeps its state, but hears no event.
      setRouters(noRouters);
      setWaitedSeconds(0);
    };
  }, [enabled]);

  return {
    clients: useMemo(() => listClients(routers), [routers]),
    liveSessionSeconds: (client: ObservedClient) => sessionSecondsAt(client, clockMs),
    clockMs,
    /** No router has reported yet, so that an empty list says nothing. */
    isWaiting: routers.size === 0 && waitedSeconds < longestWaitSeconds,
  };
};

/** A presence event names no site. */
const fits = (wanted: number | null, id: number | undefined) => wanted === null || id === undefined || id === wanted;
