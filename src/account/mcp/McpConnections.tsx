/*
 * Lists the MCP connections of a session and lets the user revoke one, or change its accesses by
 * revoking it and connecting the assistant again. Both paths ask for confirmation, then run the
 * same revocation. Its success takes the connection out of the cached list and tells the parent;
 * the modify path also shows a notice that names the assistant to reconnect. An error is shown
 * above the list.
 */
import { useQueryClient } from "@tanstack/react-query";
import { Bot } from "lucide-react";
import { useState } from "react";
import { mcpOAuthApi } from "@/core/api/mcpOAuthApi";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import type { McpConnection } from "@/core/records/mcp";
import { bringIntoView } from "@/ui/bringIntoView";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { McpConnectionCard } from "./McpConnectionCard";

type McpConnectionsProps = {
  sessionId: string;
  toolDescriptions: ReadonlyMap<string, string>;
  /**
   * Called after each successful revocation; the page uses it to restart the access history from
   * its first page.
   */
  onRevoked: () => void;
};

export const McpConnections = ({ sessionId, toolDescriptions, onRevoked }: McpConnectionsProps) => {
  const queryClient = useQueryClient();
  // The query, the cache update and `reloadsIfLost` share this key: if one differed, the list on
  // screen would miss the change.
  const queryKey = ["mcp", "connections", sessionId];
  const connections = useLiveQuery(queryKey, mcpOAuthApi.listMcpConnections);
  const revocation = useAction(({ grantId }: McpConnection) => mcpOAuthApi.revokeMcpConnection(grantId), {
    // Lets `isPendingFor` find the one card that shows “Révocation…”, while `isPending` locks them
    // all.
    keyOf: ({ grantId }) => grantId,
    failure: "La connexion MCP n’a pas pu être révoquée.",
    inlineError: true,
    reloadsIfLost: [queryKey],
    onSuccess: (_result, { grantId }) => {
      // Takes the row away without another request. If nothing is cached, `held` is undefined and
      // so is the result, which leaves the cache as it is.
      queryClient.setQueryData<McpConnection[]>(queryKey, (held) => held?.filter((one) => one.grantId !== grantId));
      onRevoked();
    },
  });
  // Keeps the name and not the connection, which has left the list by the time the notice shows;
  // null means no notice.
  const [assistantToReconnect, setAssistantToReconnect] = useState<string | null>(null);

  const revoke = (connection: McpConnection) => {
    const { clientName, espaceName } = connection;
    // Nothing follows the run here, so its result is dropped; `modify` needs it.
    if (window.confirm(`Révoquer l’accès de ${clientName} à l’espace « ${espaceName} » ?`)) revocation.run(connection);
  };
  /** An authorisation can’t be changed: it is given up, and given again from the assistant. */
  const modify = async (connection: McpConnection) => {
    const { clientName } = connection;
    const question = `Pour modifier les accès de ${clientName}, l’ancienne autorisation sera révoquée. Vous devrez reconnecter l’assistant et choisir vos nouveaux accès. Continuer ?`;
    // The order matters: a refused confirmation sends nothing, and the notice waits for a truthy
    // result of the run. After a failed revocation only the error shows, since the old
    // authorisation can't be called revoked.
    if (window.confirm(question) && (await revocation.run(connection))) setAssistantToReconnect(clientName);
  };

  return (
    <section className="flex flex-col gap-4">
      <SectionHeader
        titre="Connexions MCP"
        infos="Chaque connexion précise l’assistant, l’espace et les outils autorisés."
      />
      {assistantToReconnect !== null && (
        <ReconnectionNotice clientName={assistantToReconnect} onClose={() => setAssistantToReconnect(null)} />
      )}
      {revocation.error && (
        <p ref={bringIntoView} role="alert" className="scroll-mt-20 text-danger">
          {revocation.error}
        </p>
      )}
      <QueryView
        query={connections}
        loading="Chargement des connexions MCP"
        skeleton={<ListSkeleton rows={2} />}
        failure="Les connexions des assistants ne sont pas accessibles."
        empty={noConnection}
      >
        {(rows) =>
          rows.map((connection) => (
            <McpConnectionCard
              key={connection.grantId}
              connection={connection}
              toolDescriptions={toolDescriptions}
              isRevoking={revocation.isPendingFor(connection.grantId)}
              disabled={revocation.isPending}
              onModify={() => modify(connection)}
              onRevoke={() => revoke(connection)}
            />
          ))
        }
      </QueryView>
    </section>
  );
};

/**
 * Depends on no prop or state, so one element made at load serves every render.
 */
const noConnection = (
  <EmptyState
    icon={Bot}
    titre="Aucun assistant connecté"
    text="Quand vous autoriserez un assistant compatible MCP, sa connexion apparaîtra ici."
  />
);

type ReconnectionNoticeProps = { clientName: string; onClose: () => void };

/**
 * `bringIntoView` is a callback ref with a fixed identity: React calls it when the notice is
 * mounted, not on each render.
 */
const ReconnectionNotice = ({ clientName, onClose }: ReconnectionNoticeProps) => (
  <div ref={bringIntoView} role="status" className="card flex scroll-mt-20 flex-col gap-3 bg-accent-soft">
    <div>
      <strong className="font-semibold">Ancienne autorisation de {clientName} révoquée.</strong>
      <p>Relancez la connexion depuis votre assistant pour choisir vos nouveaux accès.</p>
    </div>
    <div className="flex flex-wrap gap-2">
      <WorkspaceLink href="/mcp/documentation#premiers-pas" className="btn-blanc">
        Voir les guides de connexion
      </WorkspaceLink>
      <Button look="quiet" onClick={onClose}>
        Fermer
      </Button>
    </div>
  </div>
);
