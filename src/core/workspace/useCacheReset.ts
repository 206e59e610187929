import { useQueryClient } from "@tanstack/react-query";
import { useLayoutEffect, useState } from "react";
import { forgetQueries } from "../navigation/lastQueries";
import { useAuth } from "../session/contextAuthentification";
import { closeDocuments } from "../session/openDocuments";

/**
 * Empties the query cache when another person is signed in, or nobody any more: many keys don't say whose data they hold.
 * False until it is done, while nothing may read the cache.
 */
export const useCacheReset = () => {
  const queryClient = useQueryClient();
  const { authStatus, utilisateur } = useAuth();
  // What is loaded while the first check runs is already the person's own: the device sends their session with it.
  const personId = authStatus === "checking" ? undefined : (utilisateur?.utilisateurId ?? null);
  const [ownerId, setOwnerId] = useState(personId);
  const isCacheOfAnother = ownerId !== undefined && ownerId !== personId;

  useLayoutEffect(() => {
    if (isCacheOfAnother) {
      closeDocuments();
      queryClient.clear();
      forgetQueries();
    }
    setOwnerId(personId);
  }, [queryClient, isCacheOfAnother, personId]);
  return !isCacheOfAnother;
};
