import { Bot } from "lucide-react";
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import type { McpConnection } from "@/core/records/mcp";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { McpConnectionCard } from "./McpConnectionCard";
import { useMcpConnections } from "./useMcpConnections";

type McpConnectionsProps = {
  sessionId: string;
  toolDescriptions: ReadonlyMap<string, string>;
  onRevoked: () => void;
};

export const McpConnections = ({ sessionId, toolDescriptions, onRevoked }: McpConnectionsProps) => {
  const { reading, revocation } = useMcpConnections(sessionId, onRevoked);
  const [assistantToReconnect, setAssistantToReconnect] = useState<string | null>(null);

  const revoke = (connection: McpConnection) => {
    const { clientName, espaceName } = connection;
    if (window.confirm(`Révoquer l’accès de ${clientName} à l’espace « ${espaceName} » ?`))
      revocation.mutate(connection);
  };
  /** An authorisation can’t be changed: it is given up, and given again from the assistant. */
  const modify = (connection: McpConnection) => {
    const { clientName } = connection;
    const question = `Pour modifier les accès de ${clientName}, l’ancienne autorisation sera révoquée. Vous devrez reconnecter l’assistant et choisir vos nouveaux accès. Continuer ?`;
    if (window.confirm(question))
      revocation.mutate(connection, { onSuccess: () => setAssistantToReconnect(clientName) });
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
      {reading.isFetching && <LoadingBubble label="Chargement des connexions MCP" />}
      {reading.error && (
        <ErrorPage mode="banner" title="Connexions inaccessibles" error={reading.error} onRetry={reading.refetch} />
      )}
      {reading.data?.length === 0 && !reading.error && (
        <EmptyState
          icon={Bot}
          titre="Aucun assistant connecté"
          text="Quand vous autoriserez un assistant compatible MCP, sa connexion apparaîtra ici."
        />
      )}
      {reading.data?.map((connection) => {
        const isConcerned = revocation.variables?.grantId === connection.grantId;
        return (
          <McpConnectionCard
            key={connection.grantId}
            connection={connection}
            toolDescriptions={toolDescriptions}
            isRevoking={isConcerned && revocation.isPending}
            disabled={revocation.isPending}
            error={isConcerned ? revocation.error : null}
            onModify={() => modify(connection)}
            onRevoke={() => revoke(connection)}
          />
        );
      })}
    </section>
  );
};

/** It stands above the connections, and the one that was given up may have been the last of many. */
const reveal = (notice: HTMLElement | null) => notice?.scrollIntoView({ block: "nearest" });

type ReconnectionNoticeProps = { clientName: string; onClose: () => void };

const ReconnectionNotice = ({ clientName, onClose }: ReconnectionNoticeProps) => (
  <div ref={reveal} role="status" className="card flex scroll-mt-20 flex-col gap-3 bg-accent-soft">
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
