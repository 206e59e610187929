import { useEffect, useState } from "react";
import { useStore } from "@/core/session/createStore";
import { createPaymentTracker, type TrackerOptions } from "./createPaymentTracker";
import type { PapiPaymentSession } from "./papiPaymentSession";

/** Follows the payment while the component is mounted. Another session needs another `key`. */
export const usePaymentTracker = (session: PapiPaymentSession, options?: TrackerOptions) => {
  const [tracker] = useState(() => createPaymentTracker(session, options));
  useEffect(() => tracker.start(), [tracker]);
  return { ...useStore(tracker), tracker };
};
