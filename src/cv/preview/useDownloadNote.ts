import { espacesApi } from "@/core/api/espacesApi";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useMay } from "@/core/workspace/useMay";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useUI } from "@/ui/theme/UIProvider";
import { isLocalDraftId } from "../records/cvId";

/** What a download asks for: an account for a draft on the device, else a credit. Null where the plan includes it. */
export const useDownloadNote = (id: unknown) => {
  const { isMobile } = useUI();
  const may = useMay();
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const loadPlan = espaceId && may("espace.billing.read") ? () => espacesApi.getSubscription(espaceId) : null;
  const plan = useEspaceQuery(["billing", "subscription"], loadPlan);

  if (isLocalDraftId(id))
    return `Gardé sur ${isMobile ? "ce téléphone" : "cet appareil"}. Pour le télécharger, créez un compte et un espace : c’est gratuit.`;
  return plan.data?.codeAbonnement === "Pro"
    ? null
    : "Un PDF utilise un crédit. Le télécharger à nouveau sans changement est gratuit pendant 5 minutes.";
};
