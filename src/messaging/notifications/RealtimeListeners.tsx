import type { PropsWithChildren } from "react";
import { AndroidNotifications } from "./AndroidNotifications";
import { ServiceClientAccessListener } from "./ServiceClientAccessListener";

/** The realtime listeners that render nothing. */
export const RealtimeListeners = ({ children }: PropsWithChildren) => (
  <>
    <AndroidNotifications />
    <ServiceClientAccessListener />
    {children}
  </>
);
