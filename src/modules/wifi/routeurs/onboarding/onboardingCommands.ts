import { wifiApi } from "../../wifiApi";

// The site’s paths act on its current onboarding, which may be another router’s than the one that is shown.

const isCurrent = async (siteId: number, deviceId: number) =>
  (await wifiApi.currentRouterProvisioning(siteId))?.deviceId === deviceId;

export const resumeOnboarding = async (siteId: number, deviceId: number | null) => {
  if (deviceId === null || (await isCurrent(siteId, deviceId))) return wifiApi.resumeRouterProvisioning(siteId);
  await wifiApi.resumeDeviceRouterProvisioning(siteId, deviceId);
  return wifiApi.deviceRouterProvisioning(siteId, deviceId);
};

export const approveDiscovery = async (siteId: number, deviceId: number | null) => {
  if (deviceId !== null && !(await isCurrent(siteId, deviceId)))
    throw new Error("L’installation d’un autre routeur est en cours sur ce site. Réessayez une minute après sa fin.");
  return wifiApi.approveRouterDiscovery(siteId, { interfaceAssignments: [] });
};

export const stepFailure = "L’étape de configuration du routeur a échoué.";
