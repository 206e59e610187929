import { useEffect, useEffectEvent } from "react";
import { useWifiResource } from "../useWifiResource";
import { wifiApi } from "../wifiApi";
import { delayUntilFirstEnd } from "./stationSessions";

export const useWifiStations = (siteId: number) =>
  useWifiResource(["stations", siteId], () => wifiApi.windowsStations(siteId), {
    refreshOn: ["wifi:station:changed"],
    siteId,
  });

export const useStationTariffs = (siteId: number) =>
  useWifiResource(["stationTariffs", siteId], () => wifiApi.windowsSiteTariffs(siteId), {
    refreshOn: ["wifi:station:tariffsChanged", "wifi:planChanged"],
    siteId,
  });

/** Also reloads just after a session’s time is over, which no event announces. */
export const useWindowsSessions = (siteId: number) => {
  const sessions = useWifiResource(["windowsSessions", siteId], () => wifiApi.windowsSessions(siteId), {
    refreshOn: ["wifi:station:sessionChanged"],
    siteId,
  });
  const { data, isFetching } = sessions;
  const reload = useEffectEvent(sessions.refetch);
  // Armed after each load, since one that brings the same list must still lead to the next end.
  useEffect(() => {
    const delay = data && !isFetching ? delayUntilFirstEnd(data, Date.now()) : null;
    if (delay === null) return;
    const timer = setTimeout(() => reload(), delay);
    return () => clearTimeout(timer);
  }, [data, isFetching]);
  return sessions;
};
