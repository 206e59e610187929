/*
 * Shows the MCP policy, connections and usage of the workspace to users who hold
 * espace.rbac.manage, and nothing to others. One query under mcpKey feeds all three children. The
 * policy form and the revoke buttons name that key as stale after a change, and the button at the
 * bottom refetches by hand.
 */
import { RefreshCw } from "lucide-react";
import { mcpOAuthApi } from "@/core/api/mcpOAuthApi";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { useEspaceWorkspace } from "../../EspaceWorkspaceProvider";
import { EspaceMcpConnections } from "./EspaceMcpConnections";
import { EspaceMcpPolicyForm } from "./EspaceMcpPolicyForm";
import { EspaceMcpUsage } from "./EspaceMcpUsage";
import { mcpKey } from "./mcpPolicyForm";

/** What the members’ assistants may read, for those who decide on it. */
export const EspaceMcpSection = () => {
  const { espaceId } = useEspaceWorkspace();
  const may = useMay();
  const mayManage = may("espace.rbac.manage");
  // React hooks must run in the same order on every render, so the query hook is called even
  // without the right, with null in place of a fetch. The early return has to stay below it.
  const view = useEspaceQuery(mcpKey, mayManage ? () => mcpOAuthApi.getEspaceMcp(espaceId) : null);
  if (!mayManage) return null;
  return (
    <section className="flex flex-col gap-4">
      <SectionHeader titre="Assistants IA (MCP)" infos="Politique de lecture, connexions et activité de cet espace." />
      <QueryView
        query={view}
        loading="Chargement de la politique MCP…"
        failure={() => "Configuration MCP indisponible."}
      >
        {({ policy, connections, usage }) => (
          <>
            <EspaceMcpPolicyForm policy={policy} />
            <EspaceMcpConnections connections={connections} />
            <EspaceMcpUsage usage={usage} />
            <Button icon={RefreshCw} busy={view.isFetching} className="self-start" onClick={() => view.refetch()}>
              Actualiser
            </Button>
          </>
        )}
      </QueryView>
    </section>
  );
};
