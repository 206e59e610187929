/*
 * Sums up a router on one screen: its state and type, a health diagnosis layer by layer, and its
 * last error if it has one. The state, type and error come from the device record passed in, while
 * the diagnosis is a request of its own, so a failed diagnosis leaves the rest readable.
 */
import { wordOf } from "@/core/values/words";
import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import { StatusWord } from "@/ui/feedback/StatusWord";
import {
  type WifiDevice,
  wifiDeviceState,
  wifiDeviceStateWords,
  wifiDeviceTypeWords,
  wifiHealthWords,
  wifiProviderWords,
} from "../../records/device";
import { useWifiResource } from "../../useWifiResource";
import { FailureBanner } from "../../widgets/FailureBanner";
import { Moment } from "../../widgets/Moment";
import { wifiApi } from "../../wifiApi";
import { wifiErrorMessage } from "../../wifiErrorMessage";
import { deviceEvents } from "../../wifiQueries";
import { Lines, Panel, TechnicalDetail } from "../panels";

export const OverviewTab = ({ siteId, device }: { siteId: number; device: WifiDevice }) => {
  // The state shown here joins lifecycle and presence through wifiDeviceState. Unlike the list of
  // devices, it doesn't put a running operation first.
  const { deviceId, lifecycleStatus, presence, lastError } = device;
  // Uses the same events as the device record on the detail page, so the diagnosis and the state
  // above it are refreshed on the same occasions.
  const health = useWifiResource(["health", siteId, deviceId], () => wifiApi.deviceHealth(siteId, deviceId), {
    refreshOn: deviceEvents,
  });
  // The QueryView sits inside the health panel rather than around the tab, which limits its
  // loading and error views to that panel. The last error is shown twice on purpose of reading: as
  // a message in words, then as the raw code in the technical detail.
  return (
    <>
      <div className="card">
        <DetailList
          details={[
            [
              "État",
              <StatusWord
                key="state"
                words={wifiDeviceStateWords}
                value={wifiDeviceState(lifecycleStatus, presence.status)}
              />,
            ],
            ["Fournisseur", wordOf(wifiProviderWords, device.providerCode)],
            ["Type", wordOf(wifiDeviceTypeWords, device.deviceType)],
            ["Dernière connexion", <Moment key="seen" at={device.lastSeenAt} empty="Jamais" />],
          ]}
        />
      </div>
      <Panel title="Santé par couche">
        <QueryView query={health} loading="Diagnostic du routeur" errorTitle="Diagnostic de santé indisponible">
          {({ overall, components }) => (
            <>
              <p>
                État global : <StatusWord words={wifiHealthWords} value={overall} />
              </p>
              <Lines items={components}>
                {({ component, state, message }) => (
                  <>
                    <strong className="font-semibold">{component}</strong>{" "}
                    <StatusWord words={wifiHealthWords} value={state} /> — {message}
                  </>
                )}
              </Lines>
            </>
          )}
        </QueryView>
      </Panel>
      {lastError && (
        <div>
          <FailureBanner title="Dernière erreur du routeur" error={wifiErrorMessage(lastError)} />
          <TechnicalDetail code={lastError} />
        </div>
      )}
    </>
  );
};
