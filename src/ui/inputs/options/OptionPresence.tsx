import { useEffect } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { usePresence, usePresenceOptional } from "@/ui/presence/PresenceProvider";
import type { SelectOption } from "../fieldTypes";
import { presenceIds } from "./presenceIds";

/** Keeps the presence of the people among the options live, on the pages that have one. Shows nothing itself. */
export const OptionPresence = ({ options }: { options: readonly SelectOption[] }) => {
  const ids = presenceIds(options).join(",");
  return usePresenceOptional() && ids ? <PresenceSubscription ids={ids} /> : null;
};

const PresenceSubscription = ({ ids }: { ids: string }) => {
  const { socket } = useSocketContext();
  const { subscribePresence, requestPresence, unsubscribePresence } = usePresence();
  useEffect(() => {
    if (!socket) return;
    const utilisateurIds = ids.split(",").map(Number);
    subscribePresence(utilisateurIds);
    requestPresence(utilisateurIds);
    return () => unsubscribePresence(utilisateurIds);
  }, [ids, socket, subscribePresence, requestPresence, unsubscribePresence]);
  return null;
};
