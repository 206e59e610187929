import { useQueryClient } from "@tanstack/react-query";
import { useLayoutEffect, useState } from "react";

/**
 * Empties the query cache when another person is signed in, or nobody any more: many keys don't say whose data they hold.
 * False until it is done, while nothing may read the cache.
 */
export const useEmptiedCache = (utilisateurId: number | null) => {
  const queryClient = useQueryClient();
  const [ownerId, setOwnerId] = useState(utilisateurId);
  useLayoutEffect(() => {
    if (ownerId === utilisateurId) return;
    queryClient.clear();
    setOwnerId(utilisateurId);
  }, [queryClient, ownerId, utilisateurId]);
  return ownerId === utilisateurId;
};
