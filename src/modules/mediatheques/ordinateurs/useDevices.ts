/*
 * Fetches the workspace's computers and narrows them to those still in use.
 */
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { catalogueApi } from "../mediathequesApi";

/** The computers that are attached to the workspace. */
export const useDevices = () => {
  const entries = useEspaceQuery(["mediatheques", "ordinateurs"], catalogueApi.devices, {
    refreshOn: ["mediathequeDeviceChanged"],
  });
  // Entries without a `deviceId` or with a revocation date are dropped; before any answer the
  // result stays undefined, not empty.
  const devices = entries.data?.flatMap(({ deviceId, label, revokedAt }) =>
    deviceId && !revokedAt ? [{ deviceId, label }] : [],
  );
  return { ...entries, data: devices };
};
