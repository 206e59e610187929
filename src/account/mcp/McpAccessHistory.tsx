/*
 * Renders one page of the MCP audit log, with buttons to refresh it and to turn pages. The place
 * in the log belongs to the `history` object: this component reads its query and calls `showNext`,
 * `showPrevious` or `restart`. The next page is known only by the cursor that came with the
 * current one, so pages are walked in order and can't be jumped to. During a fetch the buttons are
 * disabled and the list is dimmed.
 */
import { Clock, RefreshCw } from "lucide-react";
import { useRef } from "react";
import type { McpAuditAction, McpAuditEntry, McpAuditResult } from "@/core/records/mcp";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { formatMcpDate } from "./formatMcpDate";
import type { McpHistory } from "./useMcpHistory";

/**
 * Typed by the audit action, so an action added to the records doesn't compile until it has a
 * label here.
 */
const actionLabels: Record<McpAuditAction, string> = {
  consent_granted: "Accès autorisé",
  consent_denied: "Autorisation refusée",
  connection_revoked: "Connexion révoquée",
  tool_read: "Lecture",
};

const resultLabels: Record<McpAuditResult, string> = {
  allowed: "Réussi",
  denied: "Refusé",
  revoked: "Révoqué",
  error: "Erreur",
};

type McpAccessHistoryProps = { history: McpHistory; toolDescriptions: ReadonlyMap<string, string> };

export const McpAccessHistory = ({ history, toolDescriptions }: McpAccessHistoryProps) => {
  const { query, pageNumber, showNext, showPrevious, restart } = history;
  // While a page loads, the data is still that of the page before, and so is this cursor. Hence
  // “Suivant” is disabled during a fetch: a second click would add the same cursor again, and the
  // second page would be counted as page 3.
  const nextCursor = query.data?.nextCursor;
  // Points at the section rather than the list, because the section is there whatever the query's
  // state.
  const section = useRef<HTMLElement>(null);
  /** Another page is read from its beginning, while the buttons stand at the end of the one before. */
  const turnTo = (show: () => void) => {
    // Only asks for the page; the scroll below doesn't wait for its entries to arrive.
    show();
    section.current?.scrollIntoView();
  };
  return (
    <section ref={section} className="flex scroll-mt-20 flex-col gap-4">
      <SectionHeader
        titre="Historique des accès"
        infos="Événements enregistrés pour votre compte et vos espaces actuellement accessibles. Aucun contenu métier ni jeton n’est affiché."
        action={
          <Button icon={RefreshCw} disabled={query.isFetching} onClick={restart}>
            Actualiser
          </Button>
        }
      />
      <QueryView
        query={query}
        loading="Chargement de l’historique MCP"
        failure="Impossible de charger l’historique MCP."
      >
        {({ items }) =>
          items.length === 0 ? (
            <EmptyState
              icon={Clock}
              titre="Aucun événement MCP"
              text="Les consentements, révocations et lectures enregistrés apparaîtront ici."
            />
          ) : (
            <ol aria-busy={query.isFetching} className="card divide-y divide-line py-0 aria-busy:opacity-55">
              {items.map((entry) => (
                <HistoryEntry key={entry.id} entry={entry} toolDescriptions={toolDescriptions} />
              ))}
            </ol>
          )
        }
      </QueryView>
      <nav aria-label="Pages de l’historique" className="flex items-center justify-center gap-3">
        <Button disabled={query.isFetching || pageNumber === 1} onClick={() => turnTo(showPrevious)}>
          Précédent
        </Button>
        <span className="tabular-nums">Page {pageNumber}</span>
        <Button
          disabled={query.isFetching || !nextCursor}
          onClick={() => nextCursor && turnTo(() => showNext(nextCursor))}
        >
          Suivant
        </Button>
      </nav>
    </section>
  );
};

type HistoryEntryProps = { entry: McpAuditEntry; toolDescriptions: ReadonlyMap<string, string> };

/**
 * A tool that the catalogue doesn't describe, or doesn't describe yet, goes by its raw name.
 */
const HistoryEntry = ({ entry, toolDescriptions }: HistoryEntryProps) => {
  // The tool, assistant and workspace names can each be null: the tool's line is then left out,
  // while the other two say that the name isn't available.
  const { action, result, createdAt, clientName, espaceName, toolName } = entry;
  return (
    <li className="flex flex-col gap-1 py-3">
      <div className="flex flex-wrap justify-between gap-x-4">
        <span className="font-semibold">
          {actionLabels[action]} · {resultLabels[result]}
        </span>
        <time dateTime={createdAt} className="text-muted text-sm">
          {formatMcpDate(createdAt)}
        </time>
      </div>
      {toolName !== null && <p>{toolDescriptions.get(toolName) ?? toolName}</p>}
      <div className="wrap-anywhere flex flex-wrap gap-x-4 text-muted text-sm">
        <span>Assistant : {clientName ?? "Non disponible"}</span>
        <span>Espace : {espaceName ?? "Non disponible ou non sélectionné"}</span>
      </div>
    </li>
  );
};
