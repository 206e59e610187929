import { espacesApi } from "@/core/api/espacesApi";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { parseId } from "@/core/records/parseId";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { writeDealNote } from "../records/dealNote";

const digitsOf = (text: string | null) => (text && /^[1-9]\d*$/.test(text) ? text : null);

/** What a quote starts with when a CRM opportunity opened it and that integration is on; else null. */
export const useCrmPrefill = (isNewQuote: boolean) => {
  const parameters = useWorkspaceSearchParams();
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const partnerId = parseId(digitsOf(parameters.get("partnerId")));
  const opportunityId = digitsOf(parameters.get("crmOpportunityId"));
  const title = parameters.get("crmOpportunityTitle")?.slice(0, 180) ?? "";

  const integrations = useEspaceQuery(
    ["ventes", "integrations"],
    isNewQuote && espaceId && partnerId && opportunityId ? () => espacesApi.listModuleIntegrations(espaceId) : null,
    { noCache: true },
  );
  const isOn = integrations.data?.some(({ codeIntegration, active }) => codeIntegration === "crmToSales" && active);
  return isOn && opportunityId ? { partnerId, notes: writeDealNote(opportunityId, title) } : null;
};
