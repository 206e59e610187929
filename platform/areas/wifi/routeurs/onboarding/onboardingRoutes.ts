/*
 * Drives the setup of a new router: it is started for a site, waits for an approval, can be
 * resumed after an error, and is polled through the current routes. The stored provisioning row
 * carries the state, while runOnboarding and advanceOnboarding move it forward with delays. Routes
 * under the site work on the onboarding that findCurrent picks, and those under a router on that
 * router's own. Answers go through toProvisioning, which reveals the script and the discovery only
 * at the stages that need them.
 */
import type { Area } from "@platform/core/area";
import { createDelays } from "@platform/core/createDelays";
import { type Own, ownedBy } from "@platform/core/own";
import { orRefuse, Refusal } from "@platform/core/refusal";
import type { RecordId } from "@platform/core/store";
import { inMinutes } from "@platform/core/time";
import { parseInput } from "@/core/records/inputs";
import {
  type WifiRouterProvisioning,
  wifiDiscoveryApprovalSchema,
  wifiProvisioningInputSchema,
} from "@/modules/wifi/records/provisioning";
import { type StoredProvisioning, wifiDevices, wifiProvisionings } from "../../collections";
import { checkSsid } from "../../reseaux/networks";
import { mayManage } from "../../scopes";
import {
  announce,
  devicePath,
  recordWifiChange,
  requireDevice,
  requireSite,
  sitePath,
  type WifiContext,
  wifiRefusal,
} from "../../wifiContext";
import { addDevice } from "../devices";
import { readDiscovery } from "../simulatedDiscovery";
import { accessScript, advanceOnboarding, awaitsApproval, routerUsername, runOnboarding } from "./simulatedOnboarding";
import { progressOf } from "./stages";

const ofSite = `${sitePath}/router-provisioning`;
const ofDevice = `${devicePath}/router-provisioning`;
const notFound = "wifiRouterProvisioningNotFound";

/** Even reading asks for the right to manage: an answer can hold the router’s credentials. */
export const onboardingRoutes: Area = ({ get, post, onStart, onClose }) => {
  const after = createDelays(onClose);

  // A site without any onboarding answers null, whereas the route of a router refuses with the not
  // found code.
  get(`${ofSite}/current`, mayManage, ({ own, params }) => {
    const current = findCurrent(own, params.siteId);
    return current ? toProvisioning(own, current) : null;
  });

  get(`${ofDevice}/current`, mayManage, ({ own, params }) => toProvisioning(own, requireOfDevice(own, params)));

  post(`${ofSite}/start`, mayManage, (context) => {
    const { own, params, body } = context;
    const { siteId } = requireSite(own, params.siteId);
    const { name, mode, routerosMajor, wireless } = parseInput(wifiProvisioningInputSchema, body);
    // Version and name are checked before the router is added, so a refused form leaves no row
    // behind.
    if (routerosMajor !== 7) throw wifiRefusal("wifiRouterosMajorInvalid", 400);
    // A network name is kept only when the router is to be configured from new; in another mode,
    // wireless settings that were sent are ignored.
    const ssid = mode === "configureNew" ? checkSsid(wireless?.ssid ?? "") : null;
    const { deviceId } = addDevice(own, { siteId, name });
    // A null connectedAt marks the onboarding as unfinished, which is what findCurrent looks for.
    const start = { stage: "routerAccess", lastError: null, connectedAt: null } as const;
    const provisioning = own(wifiProvisionings).add({ siteId, deviceId, mode, ssid, ...start });
    announce(context, "wifi:deviceChanged");
    announce(context, "wifi:siteChanged");
    recordWifiChange(context, "Routeur ajouté", "routeur", deviceId);
    // Called once the router and the onboarding are both stored, since the run works from the
    // stored row.
    runOnboarding(context, after, provisioning);
    return toProvisioning(own, provisioning);
  });

  post(`${ofSite}/discovery-approval`, mayManage, (context) => {
    const { own, params, body } = context;
    const provisioning = orRefuse(findCurrent(own, params.siteId), notFound);
    // The body only has to fit the schema: nothing of it is kept, and the approval is the request
    // itself.
    parseInput(wifiDiscoveryApprovalSchema, body);
    // Keeps a repeated approval from pushing the onboarding past a later stage.
    if (!awaitsApproval(provisioning)) throw new Refusal(409, "invalidState", "Ce routeur n’attend aucune validation.");
    return toProvisioning(own, advanceOnboarding(context, after, provisioning));
  });

  // Shared by the two resume routes, which differ only in how they find the onboarding. Only one
  // halted by an error can be resumed, so a running one is not advanced twice.
  const resume = (context: WifiContext, provisioning: StoredProvisioning) => {
    if (!provisioning.lastError) throw new Refusal(409, "invalidState", "Cette installation n’est pas interrompue.");
    return toProvisioning(context.own, advanceOnboarding(context, after, provisioning));
  };
  post(`${ofSite}/resume`, mayManage, (context) =>
    resume(context, orRefuse(findCurrent(context.own, context.params.siteId), notFound)),
  );
  post(`${ofDevice}/resume`, mayManage, (context) => resume(context, requireOfDevice(context.own, context.params)));

  // Delays end with the process, so at start each stored onboarding is handed to runOnboarding
  // again, with access to its own space. Finished rows are included, and what to do with them is
  // left to that function.
  onStart((services) => {
    for (const provisioning of services.store.acrossEspaces(wifiProvisionings).all())
      runOnboarding({ ...services, own: ownedBy(services.store, provisioning.espaceId) }, after, provisioning);
  });
};

/** The last one started. One that has succeeded stays for a minute, to be seen, then yields to an unfinished one. */
const findCurrent = (own: Own, siteId: RecordId) => {
  const all = own(wifiProvisionings).where({ siteId: requireSite(own, siteId).siteId });
  // Searched from the end: one that succeeded 40 seconds ago still counts, while after two minutes
  // it is passed over for an older unfinished one. If none qualifies the last row is shown,
  // however old, and a site with no rows gives undefined.
  return all.findLast(({ connectedAt }) => connectedAt === null || connectedAt > inMinutes(-1)) ?? all.at(-1);
};

const requireOfDevice = (own: Own, params: Record<string, string>) =>
  orRefuse(own(wifiProvisionings).find({ deviceId: requireDevice(own, params).deviceId }), notFound);

const toProvisioning = (own: Own, provisioning: StoredProvisioning): WifiRouterProvisioning => {
  const { deviceId, mode, stage, lastError } = provisioning;
  const device = own(wifiDevices).require(deviceId);
  // The access script is given only while the router waits to be reached, and the discovery only
  // while an approval is due. A stage whose name ends in Restart reports a temporary error, which
  // is separate from lastError and does not make the onboarding resumable.
  return {
    deviceId,
    mode,
    stage,
    progress: progressOf(provisioning),
    routerAccessScript: stage === "routerAccess" ? accessScript(device) : null,
    routerUsername,
    lastError,
    temporaryError: stage.endsWith("Restart") ? "wifiRouterProvisioningPrerequisiteNotReady" : null,
    canResume: lastError !== null,
    discovery: awaitsApproval(provisioning) ? readDiscovery(own, device) : null,
  };
};
