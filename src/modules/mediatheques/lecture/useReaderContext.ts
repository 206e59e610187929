import { useAuth } from "@/core/session/contextAuthentification";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { mediathequeReaderClient } from "../mediathequeReaderClient";

/** The library on whose host the application stands. The platform refuses it to who is no reader there. */
export const useReaderContext = () => {
  const { utilisateur } = useAuth();
  return useLiveQuery(["mediatheques", "lecture", "contexte"], utilisateur && mediathequeReaderClient.context, {
    refreshOn: ["mediathequeReaderChanged"],
  });
};
