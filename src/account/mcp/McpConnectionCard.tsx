/*
 * Shows one MCP connection: its assistant, workspace, last use, allowed tools and token state,
 * with buttons to modify or revoke it. It holds no state and sends no request; the list that owns
 * it passes the revocation flags in and handles both clicks.
 */
import { Bot, ShieldCheck, Trash2 } from "lucide-react";
import type { McpConnection } from "@/core/records/mcp";
import { Button } from "@/ui/buttons/Button";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { formatMcpDate } from "./formatMcpDate";

type McpConnectionCardProps = {
  connection: McpConnection;
  /**
   * Descriptions by tool name. A described tool shows its description with the name in brackets,
   * any other its name alone.
   */
  toolDescriptions: ReadonlyMap<string, string>;
  /**
   * Concerns this connection only and changes the button to “Révocation…”, whereas `disabled`
   * locks the buttons of all cards at once.
   */
  isRevoking: boolean;
  /** One of the connections is being revoked. */
  disabled: boolean;
  /**
   * Nothing is edited in place: the owner revokes the connection and asks for a new one from the
   * assistant.
   */
  onModify: () => void;
  /**
   * Called straight from the click; asking for confirmation is up to the owner.
   */
  onRevoke: () => void;
};

export const McpConnectionCard = ({
  connection,
  toolDescriptions,
  isRevoking,
  disabled,
  onModify,
  onRevoke,
}: McpConnectionCardProps) => {
  // `lastUsedAt` may be null, for which `formatMcpDate` has a text. A connection without an active
  // token is still shown and can still be revoked.
  const { clientName, espaceName, lastUsedAt, allowedTools, createdAt, hasActiveToken } = connection;
  return (
    <article className="card flex flex-col gap-4">
      <header className="flex flex-wrap items-start justify-between gap-x-4 gap-y-2">
        <div className="flex min-w-0 gap-3">
          <Bot size={24} strokeWidth={1.75} aria-hidden className="shrink-0 text-accent" />
          <div className="wrap-anywhere min-w-0">
            <h3 className="font-semibold">{clientName}</h3>
            <p>Espace : {espaceName}</p>
            <p className="text-muted">Dernière utilisation : {formatMcpDate(lastUsedAt)}</p>
          </div>
        </div>
        <StatusBadge icon={ShieldCheck}>Lecture seule</StatusBadge>
      </header>
      <div>
        <h4 className="text-muted text-sm">Outils autorisés</h4>
        {allowedTools.length === 0 && <p>Aucun outil actuellement autorisé.</p>}
        <ul>
          {allowedTools.map((name) => (
            <li key={name} className="wrap-anywhere">
              {toolDescriptions.has(name) ? (
                <>
                  {toolDescriptions.get(name)} <small className="text-muted text-sm">({name})</small>
                </>
              ) : (
                name
              )}
            </li>
          ))}
        </ul>
      </div>
      <footer className="flex flex-wrap items-center justify-between gap-3">
        <p className="text-muted text-sm">
          Autorisée le {formatMcpDate(createdAt)} · Jeton {hasActiveToken ? "actif" : "expiré ou absent"}
        </p>
        <div className="flex flex-wrap gap-2 max-sm:w-full max-sm:*:grow">
          <Button disabled={disabled} onClick={onModify}>
            Modifier les accès
          </Button>
          <Button icon={Trash2} className="text-danger" busy={isRevoking} disabled={disabled} onClick={onRevoke}>
            {isRevoking ? "Révocation…" : "Révoquer l’accès"}
          </Button>
        </div>
      </footer>
    </article>
  );
};
