import { createHmac, randomBytes } from "node:crypto";
import type { After } from "@platform/core/createDelays";
import { now } from "@platform/core/time";
import { type StoredDevice, type StoredProvisioning, wifiDevices, wifiProvisionings } from "../../collections";
import { setPresence } from "../../live/presence";
import { addObservedNetwork, addPublicNetwork } from "../../reseaux/networks";
import { announce, type WifiContext } from "../../wifiContext";
import { tunnelAddress } from "../simulatedDiscovery";
import { nextStage } from "./stages";

// Simulated: a router that is being onboarded. Its tunnel arrives by itself, as if the command had been pasted, and a
// new router stops once, for the confirmation on the device that RouterOS asks for.

const tunnelMs = 2500;
const stageMs = 350;

export const routerUsername = "brevantil";

/** The routers’ passwords derive from it, so that none is stored. */
const passwordKey = randomBytes(32);

/** Holds nothing that a member has typed. */
export const accessScript = ({ deviceId, identity }: StoredDevice) =>
  [
    "/interface wireguard add name=wg-brevantil",
    `/ip address add address=${tunnelAddress(deviceId)}/16 interface=wg-brevantil`,
    `/user add name=${routerUsername} group=full password=${createHmac("sha256", passwordKey).update(identity).digest("hex").slice(0, 32)}`,
  ].join("; ");

export const awaitsApproval = ({ mode, stage }: StoredProvisioning) =>
  mode === "preserveExisting" && stage === "discoveryReview";

/** Lets the onboarding go on by itself, up to where it needs a member. */
export const runOnboarding = (context: WifiContext, after: After, provisioning: StoredProvisioning) => {
  const { provisioningId, stage, lastError } = provisioning;
  if (stage === "connected" || lastError || awaitsApproval(provisioning)) return;
  after(context, stage === "routerAccess" ? tunnelMs : stageMs, () => {
    // Its router may have been disabled or deleted since.
    const current = context.own(wifiProvisionings).get(provisioningId);
    if (current) advanceOnboarding(context, after, current);
  });
};

export const advanceOnboarding = (context: WifiContext, after: After, before: StoredProvisioning) => {
  const { own } = context;
  const { provisioningId, deviceId, ssid } = before;
  const stage = nextStage(before);
  const device = own(wifiDevices).require(deviceId);

  if (stage === "verification" && ssid === null) addObservedNetwork(own, device, { ssid: "Bureau" });
  if (stage === "portalConfiguration" && ssid !== null) addPublicNetwork(own, device, ssid);
  if (stage === "connected") {
    own(wifiDevices).change(deviceId, { lifecycleStatus: "active" });
    setPresence(context, deviceId, "online");
    announce(context, "wifi:deviceChanged");
  }
  const provisioning = own(wifiProvisionings).change(provisioningId, {
    stage,
    lastError: stage === "hotspotConfiguration" ? "routeros_managed_hotspot_physical_confirmation_required" : null,
    connectedAt: stage === "connected" ? now() : null,
  });
  announce(context, "wifi:deviceProvisioning", { deviceId });
  runOnboarding(context, after, provisioning);
  return provisioning;
};
