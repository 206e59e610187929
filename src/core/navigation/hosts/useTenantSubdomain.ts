import { useSyncExternalStore } from "react";
import { currentLocationUrl } from "../../shell/nativeBridge";
import { tenantSubdomainOf } from "./tenantDomain";

/** Sent on the window after every change of the current location. */
export const navigationEvent = "brevantil:navigation";

const followNavigation = (onNavigation: () => void) => {
  window.addEventListener(navigationEvent, onNavigation);
  return () => window.removeEventListener(navigationEvent, onNavigation);
};

/** The workspace on whose own host the application stands, or null on the platform's hosts. */
export const useTenantSubdomain = () =>
  useSyncExternalStore(
    followNavigation,
    () => tenantSubdomainOf(currentLocationUrl().hostname),
    () => null,
  );
