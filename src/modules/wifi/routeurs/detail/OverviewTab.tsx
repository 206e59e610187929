import { DetailList } from "@/ui/cards/DetailList";
import { QueryView } from "@/ui/data/QueryView";
import { ServerStatus } from "@/ui/feedback/ServerStatus";
import { type WifiDevice, wifiDeviceState } from "../../records/device";
import { useWifiResource } from "../../useWifiResource";
import { FailureBanner } from "../../widgets/FailureBanner";
import { wifiApi } from "../../wifiApi";
import { wifiErrorMessage } from "../../wifiErrorMessage";
import { deviceEvents } from "../../wifiQueries";
import { Lines, Panel, TechnicalDetail } from "../panels";
import { formatSeenAt } from "./routerReadings";

export const OverviewTab = ({ siteId, device }: { siteId: number; device: WifiDevice }) => {
  const { deviceId, lifecycleStatus, presence, lastError } = device;
  const health = useWifiResource(["health", siteId, deviceId], () => wifiApi.deviceHealth(siteId, deviceId), {
    refreshOn: deviceEvents,
  });
  return (
    <>
      <div className="card">
        <DetailList
          details={[
            ["État", <ServerStatus key="state" status={wifiDeviceState(lifecycleStatus, presence.status)} />],
            ["Fournisseur", device.providerCode],
            ["Type", device.deviceType],
            ["Dernière connexion", formatSeenAt(device.lastSeenAt)],
          ]}
        />
      </div>
      <Panel title="Santé par couche">
        <QueryView query={health} loading="Diagnostic du routeur" errorTitle="Diagnostic de santé indisponible">
          {({ overall, components }) => (
            <>
              <p>
                État global : <ServerStatus status={overall} />
              </p>
              <Lines items={components}>
                {({ component, state, message }) => (
                  <>
                    <strong className="font-semibold">{component}</strong> <ServerStatus status={state} /> — {message}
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
