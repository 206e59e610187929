import { read, replace } from "@/core/api/requestInits";
import { utilisateurClient } from "@/core/api/utilisateurClient";
import { collectDeviceMetadata } from "./collectDeviceMetadata";
import { parseSessionDevices } from "./parseSessionDevices";

const sendDeviceMetadata = async () =>
  utilisateurClient.request("/auth/session-devices/current/metadata", replace(await collectDeviceMetadata()));

export const sessionDevicesApi = Object.freeze({
  /** The devices that may open the account; the one in use tells of itself first, where it can. */
  list: async () => {
    await sendDeviceMetadata().catch(() => {});
    return parseSessionDevices(await utilisateurClient.request("/auth/session-devices", read));
  },
});
