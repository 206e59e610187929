/*
 * Subscribes to people's presence over the socket in batches of at most 200, and unsubscribes the
 * same batches when the people or the socket change, or on unmount.
 */
import { useEffect } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { usePresence } from "@/ui/presence/PresenceProvider";

/** What the server takes in one question. */
const batchSize = 200;

/** Keeps the presence of the given people live while they are shown. */
export const useMembersPresence = (utilisateurIds: number[]) => {
  const { socket } = useSocketContext();
  const { subscribePresence, requestPresence, unsubscribePresence } = usePresence();
  // A string compares by value, so a new array with the same people doesn't restart the effect:
  // [7, 3, 7] and [3, 7] both give "3,7".
  const idList = [...new Set(utilisateurIds)].sort((one, other) => one - other).join();
  useEffect(() => {
    // Without this check an empty list would be split into one id, 0.
    if (!socket || !idList) return;
    const ids = idList.split(",").map(Number);
    // With 450 ids this makes three batches, of 200, 200 and 50.
    const batches = Array.from({ length: Math.ceil(ids.length / batchSize) }, (_, index) =>
      ids.slice(index * batchSize, (index + 1) * batchSize),
    );
    for (const batch of batches) {
      subscribePresence(batch);
      requestPresence(batch);
    }
    return () => batches.forEach(unsubscribePresence);
  }, [socket, idList, subscribePresence, requestPresence, unsubscribePresence]);
};
