/*
 * Takes a site through the installation of a router: the start form while there is no onboarding
 * to show, then its progress and current stage. `useOnboarding` loads the record and refreshes it
 * on events, on joining the workspace's room and by polling. Starting, resuming and approving put
 * their result into that same resource through `replace`, and a failure refetches it. The address
 * decides which onboarding is loaded, if any.
 */
import { useEffect, useEffectEvent } from "react";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { ApiHttpError } from "@/core/records/apiErrors";
import { parseId } from "@/core/records/parseId";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useWifiEvent } from "../../live/useWifiEvent";
import type { WifiRouterProvisioning } from "../../records/provisioning";
import { useWifiResource } from "../../useWifiResource";
import { useWifiRouteId } from "../../useWifiRouteId";
import { wifiApi } from "../../wifiApi";
import { wifiWriteFailure } from "../../wifiQueries";
import { OnboardingProgress } from "./OnboardingProgress";
import { OnboardingStage } from "./OnboardingStage";
import { OnboardingStartForm } from "./OnboardingStartForm";
import { approveDiscovery, resumeOnboarding, stepFailure } from "./onboardingCommands";

const loading = "Chargement de l’assistant routeur Wi-Fi";
/**
 * Counted from the end of one load to the start of the next, and used only in the routerAccess
 * stage.
 */
const pollingMs = 3000;

/**
 * Without parameters the page follows the site's current onboarding, with deviceId=5 that of
 * router 5, and with fresh=1 it shows the start form whatever `deviceId` says.
 */
const WifiRouterOnboardingPage = () => {
  const siteId = useWifiRouteId("siteId");
  const query = useWorkspaceSearchParams();
  const isFresh = query.get("fresh") === "1";
  const deviceId = parseId(query.get("deviceId"));
  // A missing or empty `deviceId` is accepted, but a malformed one throws instead of quietly
  // showing the site's current router.
  if (query.get("deviceId") && deviceId === null) throw new Error("deviceId Wi-Fi invalide.");

  const site = useWifiResource(["site", siteId], () => wifiApi.site(siteId));
  const onboarding = useOnboarding(siteId, isFresh ? null : deviceId, isFresh);
  const shown = onboarding.data ?? null;

  const router = useAnswerRouter();
  // One action runs both commands, so a pending resume also marks the approval as busy, and the
  // reverse. The id of the router on screen goes along because the site's current onboarding may
  // be another router's.
  const command = useAction((send: typeof resumeOnboarding) => send(siteId, shown?.deviceId ?? null), {
    failure: wifiWriteFailure(stepFailure),
    onSuccess: onboarding.replace,
    onError: onboarding.refetch,
  });
  // The record is stored before `fresh` leaves the address. Both addresses give the key
  // ["onboarding", siteId, null], so the stored record is the one the page reads afterwards; as
  // long as `fresh` stays, the form would hide it.
  const showStarted = (started: WifiRouterProvisioning) => {
    onboarding.replace(started);
    if (isFresh) router.replace(`/espace/wifi/sites/${siteId}/devices/new`);
  };

  // The site is loaded first because the start form shows its name. With `fresh`, the data is
  // forced to null, as the key is shared with the site's current onboarding and may already hold a
  // record.
  return (
    <PageHeader
      titre={shown ? "Installation du routeur Wi‑Fi" : "Nouveau routeur Wi‑Fi"}
      infos={
        shown
          ? "Suivez les étapes de connexion et de configuration de votre routeur."
          : "Connectez un routeur MikroTik à Brevantil étape par étape."
      }
    >
      <QueryView query={site} loading={loading} errorTitle="Chargement des sites Wi‑Fi impossible">
        {({ name }) => (
          <QueryView
            query={isFresh ? { ...onboarding, data: null } : onboarding}
            loading={loading}
            errorTitle="Chargement du provisioning routeur impossible"
          >
            {(provisioning) =>
              provisioning ? (
                <div className="@container">
                  <div className="grid @3xl:grid-cols-[20rem_1fr] items-start gap-4">
                    <OnboardingProgress progress={provisioning.progress} />
                    <OnboardingStage
                      siteId={siteId}
                      provisioning={provisioning}
                      isBusy={command.isPending}
                      onResume={() => command.run(resumeOnboarding)}
                      onApprove={() => command.run(approveDiscovery)}
                    />
                  </div>
                </div>
              ) : (
                <OnboardingStartForm
                  siteId={siteId}
                  siteName={name}
                  onStarted={showStarted}
                  onFailed={onboarding.refetch}
                />
              )
            }
          </QueryView>
        )}
      </QueryView>
    </PageHeader>
  );
};

/** The onboarding of a router, or the site’s current one. It can hold credentials, hence `noCache`. */
const useOnboarding = (siteId: number, deviceId: number | null, isFresh: boolean) => {
  // The router named in the address comes first, then the one already on screen, then the site's
  // current one. `onboarding` is declared further down, so this function must not run before that
  // line has.
  const load = (): Promise<WifiRouterProvisioning | null> => {
    // The site’s current onboarding may have become another router’s: the page stays with the one it shows.
    const followedId = deviceId ?? onboarding.data?.deviceId;
    if (!followedId) return wifiApi.currentRouterProvisioning(siteId);
    return wifiApi.deviceRouterProvisioning(siteId, followedId).catch((error: unknown) => {
      const isRemoved = error instanceof ApiHttpError && error.status === 404;
      // Only a router followed because it was on screen may be given up, and only on a 404: the
      // page then returns to the site's current onboarding. If the address named the router, or
      // for another failure, the error is passed on.
      if (deviceId || !isRemoved) throw error;
      return wifiApi.currentRouterProvisioning(siteId);
    });
  };
  const onboarding = useWifiResource(["onboarding", siteId, deviceId], isFresh ? null : load, { noCache: true });
  // An effect event sees the latest `refetch` without being a dependency, so the effects below
  // restart only when the room or the polling changes.
  const reload = useEffectEvent(() => void onboarding.refetch());

  // Before a record is loaded the id compared with is undefined, so no device event causes a
  // reload.
  useWifiEvent(
    "wifi:deviceProvisioning",
    (event) => event.deviceId === onboarding.data?.deviceId && onboarding.refetch(),
  );

  // What happened before the workspace’s room was joined came with no event.
  const { roomEspaceId } = useSocketContext();
  useEffect(() => {
    if (roomEspaceId) reload();
  }, [roomEspaceId]);

  // A reload cancels the request in flight: on a slow line the wait starts only once that has ended.
  const isPolling = onboarding.data?.stage === "routerAccess" && !onboarding.isFetching;
  // A fetch turns `isPolling` false and clears the timer; its end starts a new one. Each wait is
  // thus a full 3000 ms after the last answer, and leaving routerAccess stops the polling.
  useEffect(() => {
    if (!isPolling) return;
    const timer = setInterval(() => reload(), pollingMs);
    return () => clearInterval(timer);
  }, [isPolling]);

  return onboarding;
};

export default WifiRouterOnboardingPage;
