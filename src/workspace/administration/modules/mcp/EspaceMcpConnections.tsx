/*
 * Shows the connections it is given as a table and lets each one be revoked. It fetches nothing
 * itself: the parent passes the rows, and a revocation sends the row’s grantId to the API, then
 * names mcpKey as stale. EspaceMcpSection queries under that same key, so fresh rows reach this
 * table from above rather than through local state.
 */
import { mcpOAuthApi } from "@/core/api/mcpOAuthApi";
import type { EspaceMcpView } from "@/core/records/mcp";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { useEspaceWorkspace } from "../../EspaceWorkspaceProvider";
import { mcpKey } from "./mcpPolicyForm";

type Connection = EspaceMcpView["connections"][number];

/** The assistants that members have let into the workspace. */
export const EspaceMcpConnections = ({ connections }: { connections: Connection[] }) => {
  const { espaceId } = useEspaceWorkspace();
  const revoke = useAction((grantId: string) => mcpOAuthApi.revokeEspaceMcpConnection(espaceId, grantId), {
    success: "Connexion révoquée.",
    invalidates: [mcpKey],
  });

  const columns: FtTableColumn<Connection>[] = [
    {
      key: "assistant",
      header: "Assistant",
      // The client id stands under the name, so two clients with the same name can still be told
      // apart.
      render: ({ clientName, clientId }) => (
        <>
          {clientName}
          <p className="font-normal text-muted text-sm">{clientId}</p>
        </>
      ),
    },
    {
      key: "membre",
      header: "Membre",
      isNumber: true,
      isKeyFigure: false,
      render: ({ utilisateurId }) => utilisateurId,
    },
    {
      key: "autorisation",
      header: "Autorisation",
      // One flag covers both expiry and blocking, so the text can’t say which of the two applies.
      render: ({ active }) => (active ? "Valide" : "Expirée ou bloquée"),
    },
    {
      key: "outils",
      header: "Outils",
      isNumber: true,
      isKeyFigure: false,
      render: ({ allowedTools }) => allowedTools.length,
    },
    {
      key: "action",
      header: "Action",
      // All rows share one revoke action, so every button is disabled while a single revocation is
      // under way.
      render: ({ grantId, clientName }) => (
        <Button
          look="quiet"
          aria-label={`Révoquer ${clientName}`}
          disabled={revoke.isPending}
          onClick={() => revoke.run(grantId)}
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
