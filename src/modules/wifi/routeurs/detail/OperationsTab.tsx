/*
 * Gathers what is going on at a router: its networks, its connected clients, the commands that
 * haven't ended well and the alerts still open. Networks, commands and alerts are loaded together
 * as one resource, which is read again on synchronisation, command, network and alert events. The
 * clients come by a separate telemetry hook in LiveClients, so their changes don't reload the
 * rest.
 */
import { wordOf } from "@/core/values/words";
import { QueryView } from "@/ui/data/QueryView";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { useWifiClientTelemetry } from "../../live/useWifiClientTelemetry";
import { wifiAlertStatusWords } from "../../records/alert";
import { type WifiDevice, wifiCommandStatusWords, wifiCommandTypeWords } from "../../records/device";
import { wifiAccessWords } from "../../records/network";
import { useWifiResource } from "../../useWifiResource";
import { wifiApi } from "../../wifiApi";
import { wifiErrorMessage } from "../../wifiErrorMessage";
import { activeOrNot, Lines, Panel, TechnicalDetail } from "../panels";
import { describeClient } from "./routerReadings";

/**
 * Limit for commands and for alerts; networks are shown in full.
 */
const mostLines = 8;

const loadOperations = async (siteId: number, deviceId: number) => {
  // The three requests run at the same time. If one fails the whole load fails, and the tab shows
  // its error in place of a partial view.
  const [networks, commands, alerts] = await Promise.all([
    wifiApi.deviceNetworks(siteId, deviceId),
    wifiApi.deviceCommands(siteId, deviceId),
    wifiApi.deviceAlerts(siteId, deviceId),
  ]);
  // Filtering comes before cutting, so finished entries don't use up places: of 20 commands with
  // 15 succeeded, the 5 others are all shown. Cutting first could hide a failed command behind
  // succeeded ones. The order is the one the API returned.
  return {
    networks,
    commands: commands.filter(({ status }) => status !== "succeeded" && status !== "cancelled").slice(0, mostLines),
    alerts: alerts.filter(({ status }) => status !== "resolved").slice(0, mostLines),
  };
};

export const OperationsTab = ({ siteId, device: { deviceId } }: { siteId: number; device: WifiDevice }) => {
  // Both ids are in the key, so the data of one router isn't shown for another.
  const operations = useWifiResource(["operations", siteId, deviceId], () => loadOperations(siteId, deviceId), {
    refreshOn: ["wifi:deviceSynchronized", "wifi:commandChanged", "wifi:networkChanged", "wifi:alertChanged"],
  });
  // LiveClients is rendered inside the loaded view, so its telemetry hook starts once the first
  // load has succeeded.
  return (
    <QueryView
      query={operations}
      loading="Chargement de l’exploitation du routeur"
      errorTitle="Données d’exploitation indisponibles"
    >
      {({ networks, commands, alerts }) => (
        <>
          <Panel title="Réseaux et SSID">
            <Lines items={networks} empty="Aucun réseau Wi‑Fi détecté.">
              {({ ssid, enabled, managed, accessMode }) =>
                `${ssid} — ${activeOrNot(enabled)} · ${managed ? "géré par Brevantil" : "observé uniquement"} · ${wordOf(wifiAccessWords, accessMode)}`
              }
            </Lines>
          </Panel>
          <LiveClients siteId={siteId} deviceId={deviceId} />
          <Panel title="Opérations du routeur">
            <Lines items={commands} empty="Aucune commande en attente ou en échec.">
              {({ commandType, status, lastError }) => (
                <>
                  {wordOf(wifiCommandTypeWords, commandType)} —{" "}
                  <StatusWord words={wifiCommandStatusWords} value={status} />
                  {lastError && ` · ${wifiErrorMessage(lastError)}`}
                  {lastError && <TechnicalDetail code={lastError} />}
                </>
              )}
            </Lines>
          </Panel>
          <Panel title="Alertes du routeur">
            <Lines items={alerts} empty="Aucune alerte active.">
              {({ title, status, message }) => (
                <>
                  {title} — <StatusWord words={wifiAlertStatusWords} value={status} /> · {message}
                </>
              )}
            </Lines>
          </Panel>
        </>
      )}
    </QueryView>
  );
};

/**
 * Kept as its own component so that a telemetry update renders this panel and not the whole tab.
 */
const LiveClients = (router: { siteId: number; deviceId: number }) => {
  // isWaiting separates "no answer yet" from "no client", which would otherwise both look like an
  // empty list. The session length is asked for per client at render.
  const { clients, liveSessionSeconds, isWaiting } = useWifiClientTelemetry(router);
  return (
    <Panel title="Clients et trafic">
      <Lines items={clients} empty={isWaiting ? "Lecture des connexions en cours…" : "Aucun client actif."}>
        {(client) => describeClient(client, liveSessionSeconds(client))}
      </Lines>
    </Panel>
  );
};
