import { Network } from "@capacitor/network";
import { useCallback, useEffect, useRef, useState } from "react";
import { apiUrl } from "@/core/api/apiUrl";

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

/** Whether the platform answers: asked once at the start, and again when the person wants to retry. */
export const useConnectivity = () => {
  const [connectivity, setConnectivity] = useState<ConnectivityState>("checking");
  const lastCheck = useRef(0);

  const check = useCallback(async () => {
    const thisCheck = ++lastCheck.current;
    const found = await probePlatform();
    if (thisCheck === lastCheck.current) setConnectivity(found);
  }, []);

  useEffect(() => {
    check();
    return () => void lastCheck.current++;
  }, [check]);

  const retry = () => {
    setConnectivity("checking");
    check();
  };
  return { connectivity, retry };
};
