import { useQueryClient } from "@tanstack/react-query";
import { useEffect } from "react";
import { espacesApi } from "@/core/api/espacesApi";
import { refreshQueries } from "@/core/api/queryClient";
import type { ModuleIntegration } from "@/core/records/moduleIntegrations";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { marketingApi } from "../marketingApi";
import { synchronizedPartnerTypes } from "../records/contact";

const integrationKey = ["marketing", "partners-integration"];

const loadIntegration = async (espaceId: number) => {
  const integrations = await espacesApi.listModuleIntegrations(espaceId);
  const integration = integrations.find(({ codeIntegration }) => codeIntegration === "partnersToMarketing");
  if (!integration) throw new Error("partners_to_marketing_integration_missing");
  return integration;
};

/** Forgotten and loaded again, with the contacts, whenever a module’s availability changes. */
export const usePartnersIntegration = () => {
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const integration = useEspaceQuery(integrationKey, espaceId ? () => loadIntegration(espaceId) : null);
  useToastFeedback({ error: integration.error?.message });

  const queryClient = useQueryClient();
  useEffect(() => {
    const reload = () => {
      void queryClient.resetQueries({ queryKey: integrationKey });
      void refreshQueries(queryClient, ["marketing", "contacts"]);
    };
    window.addEventListener("module:availabilityChanged", reload);
    return () => window.removeEventListener("module:availabilityChanged", reload);
  }, [queryClient]);
  return integration;
};

const labelOf = (integration: ModuleIntegration | undefined) => {
  if (!integration) return "Vérification de l’intégration…";
  if (integration.active) return "Synchroniser les partenaires";
  return integration.modulesActive ? "Activez l’intégration Partenaires" : "Activez Marketing pour synchroniser";
};

const partnerSync = { audienceName: "Partenaires synchronisés", partnerTypes: [...synchronizedPartnerTypes] };

export const PartnerSyncButton = ({ integration }: { integration: ModuleIntegration | undefined }) => {
  const synchronize = useAction(() => marketingApi.synchronizePartners(partnerSync), {
    success: ({ synchronizedContacts }) =>
      `${synchronizedContacts} contact(s) synchronisé(s) dans l’audience Partenaires.`,
    failure: "marketing_partner_sync_unexpected_error",
    invalidates: [["marketing"]],
  });
  return (
    <Button busy={synchronize.isPending} disabled={!integration?.active} onClick={() => synchronize.run()}>
      {labelOf(integration)}
    </Button>
  );
};
