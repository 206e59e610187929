import { Network } from "@capacitor/network";
import { useEffect, useState } from "react";
import { dropPrefetchedAnswers } from "@/core/api/prefetchedRequests";
import { apiUrl } from "@/core/api/transport/apiUrl";

export type ConnectivityState = "checking" | "online" | "offline" | "unavailable";

const probePlatform = async (): Promise<ConnectivityState> => {
  try {
    const { connected } = await Network.getStatus();
    if (!connected) return "offline";
    const { ok } = await fetch(apiUrl("/status"), { cache: "no-store", signal: AbortSignal.timeout(6000) });
    return ok ? "online" : "unavailable";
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
