/*
 * Loads the MCP view of one workspace and hands its policy, connections and usage to three child
 * components. The first load shows a status line, a failure shows a retry button, and data is read
 * only after both returns.
 */
import { useQuery } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import { mcpOAuthApi } from "@/core/api/mcpOAuthApi";
import { Button } from "@/ui/buttons/Button";
import { EspaceMcpConnections } from "./EspaceMcpConnections";
import { EspaceMcpPolicyForm } from "./EspaceMcpPolicyForm";
import { EspaceMcpUsage } from "./EspaceMcpUsage";

export const EspaceMcpPanel = ({ espaceId }: { espaceId: number }) => {
  // The key starts with the text in mcpKey, so React Query’s prefix matching covers both. With
  // retry off, the first failure is shown at once; networkMode "always" sends the request even
  // when the browser seems offline.
  const { data, isPending, isFetching, isError, refetch } = useQuery({
    queryKey: ["workspace-mcp", espaceId],
    queryFn: ({ signal }) => mcpOAuthApi.getEspaceMcp(espaceId, signal),
    retry: false,
    networkMode: "always",
  });

  if (isPending) return <p role="status">Chargement de la politique MCP…</p>;
  if (isError)
    return (
      <p role="alert" className="card flex flex-wrap items-center justify-between gap-3">
        Configuration MCP indisponible.{" "}
        <Button icon={RefreshCw} busy={isFetching} onClick={() => refetch()}>
          Réessayer
        </Button>
      </p>
    );
  return (
    <>
      <EspaceMcpPolicyForm key={JSON.stringify(data.policy)} data={data} reload={refetch} />
      <EspaceMcpConnections connections={data.connections} reload={refetch} />
      <EspaceMcpUsage usage={data.usage} />
      <Button icon={RefreshCw} busy={isFetching} className="self-start" onClick={() => refetch()}>
        Actualiser
      </Button>
    </>
  );
};
