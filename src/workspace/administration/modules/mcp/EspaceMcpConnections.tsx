import { mcpOAuthApi } from "@/core/api/mcpOAuthApi";
import type { EspaceMcpView } from "@/core/records/mcp";
import { Button } from "@/ui/buttons/Button";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useEspaceWorkspace } from "../../EspaceWorkspaceProvider";

type Connection = EspaceMcpView["connections"][number];
type EspaceMcpConnectionsProps = { connections: Connection[]; reload: () => Promise<unknown> };

/** The assistants that members have let into the workspace. */
export const EspaceMcpConnections = ({ connections, reload }: EspaceMcpConnectionsProps) => {
  const { espaceId, actionPending, runMutation } = useEspaceWorkspace();
  const revoke = (grantId: string) =>
    runMutation(() => mcpOAuthApi.revokeEspaceMcpConnection(espaceId, grantId), "Connexion révoquée.", reload);

  const columns: FtTableColumn<Connection>[] = [
    {
      key: "assistant",
      header: "Assistant",
      render: ({ clientName, clientId }) => (
        <>
          {clientName}
          <p className="font-normal text-muted text-sm">{clientId}</p>
        </>
      ),
    },
    { key: "membre", header: "Membre", isNumber: true, render: ({ utilisateurId }) => utilisateurId },
    {
      key: "autorisation",
      header: "Autorisation",
      render: ({ active }) => (active ? "Valide" : "Expirée ou bloquée"),
    },
    { key: "outils", header: "Outils", isNumber: true, render: ({ allowedTools }) => allowedTools.length },
    {
      key: "action",
      header: "Action",
      render: ({ grantId, clientName }) => (
        <Button
          look="quiet"
          aria-label={`Révoquer ${clientName}`}
          disabled={actionPending}
          onClick={() => revoke(grantId)}
        >
          Révoquer
        </Button>
      ),
    },
  ];
  return (
    <>
      <h3 className="font-semibold">Connexions des membres (100 dernières)</h3>
      {connections.length === 0 ? (
        <p className="text-muted">Aucune connexion.</p>
      ) : (
        <FtTable rows={connections} columns={columns} getRowKey={({ grantId }) => grantId} />
      )}
    </>
  );
};
