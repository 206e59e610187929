import { espacesApi } from "@/core/api/espacesApi";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";

export const integrationsKey = ["espace-module-integrations"];

/** What the modules of the active workspace hand on to each other. */
export const useModuleIntegrations = () => {
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  return useEspaceQuery(integrationsKey, espaceId ? () => espacesApi.listModuleIntegrations(espaceId) : null);
};
