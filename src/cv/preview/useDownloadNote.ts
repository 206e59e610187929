import { planGroup } from "@/billing/records/subscription";
import { subscriptionsApi } from "@/billing/subscriptionsApi";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useUI } from "@/ui/theme/UIProvider";
import { isLocalDraftId } from "../records/cvId";

/** What a download asks for: an account for a draft on the device, else a credit. Null where the plan includes it. */
export const useDownloadNote = (id: unknown) => {
  const { isMobile } = useUI();
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const load = espaceId ? () => subscriptionsApi.current(planGroup, espaceId) : null;
  const subscription = useEspaceQuery(["billing", "subscription"], load);

  if (isLocalDraftId(id))
    return `Gardé sur ${isMobile ? "ce téléphone" : "cet appareil"}. Pour le télécharger, créez un compte et un espace : c’est gratuit.`;
  return subscription.data?.abonnement?.codeAbonnement === "Pro"
    ? null
    : "Un PDF utilise un crédit. Le télécharger à nouveau sans changement est gratuit pendant 24 heures.";
};
