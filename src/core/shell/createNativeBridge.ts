/*
 * Gathers what the application asks of the device into one object: navigation state from the
 * router, session operations from `shellSession`, and sign-in, vibration and notifications from
 * the plugins. Most plugin calls pass their promise straight to the caller.
 */
import { Haptics, NotificationType } from "@capacitor/haptics";
import { openLink } from "../navigation/openLink";
import type { NativeBridge } from "./nativeBridge";
import { saveFileOnDevice } from "./saveFile";
import { BrevantilAlerts, BrevantilIdentity } from "./shellPlugins";
import { shellSession } from "./shellSession";

/** Builds the bridge from the router’s current location and history; the other operations never change. */
export const createNativeBridge = (
  router: Pick<NativeBridge, "location" | "historyState" | "writeHistory">,
): NativeBridge => ({
  ...router,
  ...shellSession,
  navigate: openLink,
  saveFile: saveFileOnDevice,
  // The plugin resolves to an object, of which the caller gets only the credential. A rejection
  // reaches the caller unchanged.
  googleCredential: async (clientId) => (await BrevantilIdentity.google({ clientId })).credential,
  facebookAccessToken: async (appId) => (await BrevantilIdentity.facebook({ appId })).accessToken,
  haptic: () => Haptics.notification({ type: NotificationType.Success }),
  checkNotificationPermission: () => BrevantilAlerts.checkPermissions(),
  requestNotificationPermission: () => BrevantilAlerts.requestPermissions(),
  showNotification: (id, title, body) => BrevantilAlerts.show({ id, title, body }),
});
