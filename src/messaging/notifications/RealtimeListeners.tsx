import type { PropsWithChildren } from "react";
import { AndroidNotifications } from "./AndroidNotifications";
import { ServiceClientAccessListener } from "./ServiceClientAccessListener";

/** What follows the realtime connection without showing anything on the page. */
export const RealtimeListeners = ({ children }: PropsWithChildren) => (
  <>
    <AndroidNotifications />
    <ServiceClientAccessListener />
    {children}
  </>
);
