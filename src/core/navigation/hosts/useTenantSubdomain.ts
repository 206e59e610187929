import { createContext, useContext } from "react";
import { currentLocationUrl } from "../../shell/nativeBridge";
import { tenantSubdomainOf } from "./tenantDomain";

/** Sent on the window after every change of the current location. */
export const navigationEvent = "brevantil:navigation";

/** The host of the pages inside. They keep it until they are unmounted, wherever the person is going. */
export const ApplicationOriginContext = createContext<string | null>(null);

/** The workspace on whose own host the application stands, or null on the platform's hosts. */
export const useTenantSubdomain = () => {
  const origin = useContext(ApplicationOriginContext);
  return tenantSubdomainOf((origin ? new URL(origin) : currentLocationUrl()).hostname);
};
