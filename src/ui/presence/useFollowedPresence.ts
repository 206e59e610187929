import { useEffect } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { usePresence } from "./PresenceProvider";

/** As many people as one request may name. */
const mostPeople = 200;

/** Subscribes to these people's presence while mounted. Returns the known presence of anybody. */
export const useFollowedPresence = (utilisateurIds: readonly (number | null)[]) => {
  const { socket } = useSocketContext();
  const { presenceMap, subscribePresence, requestPresence, unsubscribePresence } = usePresence();
  // Sorted, so that the same people in another order don't resubscribe.
  const people = [...new Set(utilisateurIds)]
    .filter((id) => id !== null)
    .sort()
    .join();

  useEffect(() => {
    if (!socket || !people) return;
    const ids = people.split(",").map(Number);
    const groups = Array.from({ length: Math.ceil(ids.length / mostPeople) }, (_, index) =>
      ids.slice(index * mostPeople, (index + 1) * mostPeople),
    );
    for (const group of groups) {
      subscribePresence(group);
      requestPresence(group);
    }
    return () => groups.forEach(unsubscribePresence);
  }, [socket, people, subscribePresence, requestPresence, unsubscribePresence]);

  return presenceMap;
};
