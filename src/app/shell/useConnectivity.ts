import { Network } from "@capacitor/network";
import { useEffect, useState } from "react";
import { dropPrefetchedAnswers, whenPrefetchesSent } from "@/core/api/prefetchedRequests";
import { isPlatformUp } from "./platformStatus";

export type ConnectivityState = "checking" | "online" | "offline" | "unavailable";

const probePlatform = async (): Promise<ConnectivityState> => {
  try {
    const { connected } = await Network.getStatus();
    if (!connected) return "offline";
    const isUp = await isPlatformUp();
    // The session's own requests leave first: rendering the application blocks the main thread.
    await whenPrefetchesSent();
    return isUp ? "online" : "unavailable";
  } catch {
    return "unavailable";
  }
};

/** Whether the platform answers: checked at start-up and at each retry. */
export const useConnectivity = () => {
  const [attempt, setAttempt] = useState(1);
  const [connectivity, setConnectivity] = useState<ConnectivityState>("checking");

  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt asks anew.
  useEffect(() => {
    let isCurrent = true;
    probePlatform().then((found) => {
      if (isCurrent) setConnectivity(found);
    });
    return () => {
      isCurrent = false;
    };
  }, [attempt]);

  const retry = () => {
    dropPrefetchedAnswers();
    setConnectivity("checking");
    setAttempt(attempt + 1);
  };
  return { connectivity, attempt, retry };
};
