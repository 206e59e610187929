import { useMemo } from "react";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useActiveLieux } from "@/workspace/widgets/useActiveLieux";
import type { Sender } from "./buildCommercialDocumentDefinition";

/** Who sells, as the printed documents name them. */
export const useSender = () => {
  const espace = useEspaceActive().contexte?.espace;
  const { data: lieux, isLoading } = useActiveLieux();
  const ville = lieux?.find(({ principal }) => principal)?.ville;
  const sender = useMemo((): Sender | undefined => {
    if (!espace) return;
    // Some have typed their town into the address.
    return { ...espace, ville: ville && !espace.adresse?.includes(ville) ? ville : null };
  }, [espace, ville]);
  return { sender, isLoading };
};
