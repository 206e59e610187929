import { espacesApi } from "@/core/api/espacesApi";
import type { ModuleIntegrationCode } from "@/core/records/moduleIntegrations";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { crmApi } from "./crmApi";

// The queries that several of the CRM’s pages share.

export const useCrmMembers = () => useEspaceQuery(["crm", "members"], crmApi.members);

export const useCrmPartner = (id: number | null) =>
  useEspaceQuery(["crm", "partner", id], id ? () => crmApi.partenaire(id) : null);

export const useCrmCustomFields = () => useEspaceQuery(["crm", "custom-fields"], crmApi.customFields);

/** No integration counts as active until the list has come. */
export const useCrmIntegrations = () => {
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const query = useEspaceQuery(
    ["crm", "integrations"],
    espaceId ? () => espacesApi.listModuleIntegrations(espaceId) : null,
  );
  const isActive = (code: ModuleIntegrationCode) =>
    query.data?.some(({ codeIntegration, active }) => codeIntegration === code && active) ?? false;
  return { query, isActive };
};
