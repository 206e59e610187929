import { MessagesSquare } from "lucide-react";
import { useLayoutEffect, useRef } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { countOf } from "@/core/values/countOf";
import { Button } from "@/ui/buttons/Button";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { labelWithCount } from "@/ui/feedback/CountBadge";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { countResults, useAnnouncedResults } from "@/ui/feedback/useAnnouncedResults";
import { restoreFocus } from "@/ui/page/titleFocus";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import type { CommunicationsScope } from "../api/communicationsApi";
import { AlertLines } from "../chat/AlertLines";
import { conversationsPaths } from "./conversationPath";
import type { MessagesFilters } from "./messagesFilters";
import { arrangeEntries, type UnifiedConversationEntry } from "./unifiedEntries";
import { useUnifiedConversations } from "./useUnifiedConversations";
import { useUnreadConversations } from "./useUnreadConversations";

type UnifiedConversationsProps = {
  scope: CommunicationsScope;
  selectedId: number | null;
  search: string;
  filters: MessagesFilters;
  /** How many pages of conversations are loaded. */
  pages: number;
  onMore: () => void;
};

export const UnifiedConversations = ({
  scope,
  selectedId,
  search,
  filters: { resultType, channel },
  pages,
  onMore,
}: UnifiedConversationsProps) => {
  const isShown = resultType === "all" || resultType === "conversations";
  const { entries, isLoading, errors, retry, hasMore } = useUnifiedConversations(scope, search, pages, isShown);
  const rows = arrangeEntries(entries, channel, search);
  const isFiltered = Boolean(search) || channel !== "all";
  const unread = useUnreadConversations();
  const unreadIn = (entry: UnifiedConversationEntry) =>
    unread.find(({ conversationId }) => conversationId === entry.conversationId)?.unreadCount ?? 0;
  const unreadElsewhere = unread
    .filter(({ conversationId }) => !entries.some((entry) => entry.conversationId === conversationId))
    .reduce((sum, { unreadCount }) => sum + unreadCount, 0);
  // A search leaves out conversations of this workspace, which aren't elsewhere.
  const countElsewhere = search ? null : unreadElsewhere;
  const isSelected = (entry: UnifiedConversationEntry) => entry.scope === scope && entry.conversationId === selectedId;
  const selectedRow = useRef<HTMLAnchorElement>(null);
  // Once a conversation is closed, the keyboard goes on from its row.
  useLayoutEffect(() => {
    if (selectedId === null && selectedRow.current) restoreFocus(selectedRow.current);
  }, [selectedId]);
  useAnnouncedResults(isShown && rows.length > 0 ? countResults(rows.length) : null);
  if (!isShown) return <div />;

  return (
    <nav
      aria-label="Conversations"
      className="flex flex-col gap-1 border-line p-2 max-md:rounded-card max-md:border max-md:bg-surface md:overflow-y-auto md:overscroll-contain md:border-r"
    >
      <AlertLines
        texts={errors.map((error) => getErrorMessage(error, "Certaines conversations sont indisponibles."))}
        onRetry={retry}
        className="px-2 py-1"
      />
      {isLoading && <LoadingBubble label="Chargement des conversations" />}
      {!isLoading && errors.length === 0 && rows.length === 0 && (
        <EmptyState
          titre="Aucune conversation"
          // Not `isSearch`: the people and workspaces that the search found may stand above.
          text={
            isFiltered
              ? "Aucune conversation ne correspond à votre recherche."
              : "Recherchez un contact ou un espace pour commencer à échanger."
          }
          icon={MessagesSquare}
          // The search of a workspace finds no people.
          action={
            scope === "espace" &&
            !isFiltered && (
              <WorkspaceLink href="/espace/messages/amis" className="btn-blanc">
                Choisir un contact
              </WorkspaceLink>
            )
          }
        />
      )}
      {rows.map((entry) => (
        <CrossHostLink
          key={entry.key}
          href={entry.href}
          keepPage
          ref={(link) => {
            if (link && isSelected(entry)) selectedRow.current = link;
          }}
          aria-current={isSelected(entry) ? "page" : undefined}
          className="flex flex-col rounded-control px-3 py-2 hover:bg-accent-soft aria-[current]:bg-accent-soft"
        >
          <span className="flex items-baseline justify-between gap-2">
            <strong className="truncate font-semibold">{entry.title}</strong>
            {unreadIn(entry) > 0 && (
              <span className="shrink-0 font-semibold text-accent text-sm">
                {countOf(unreadIn(entry), "non lu", "non lus")}
              </span>
            )}
          </span>
          <span className="truncate text-muted text-sm">{entry.subtitle}</span>
          {entry.lastMessage && <span className="truncate">{entry.lastMessage}</span>}
        </CrossHostLink>
      ))}
      {hasMore && (
        <Button look="quiet" className="my-2 shrink-0" onClick={onMore}>
          Afficher davantage de conversations
        </Button>
      )}
      {scope === "espace" && !isLoading && (
        <CrossHostLink href={conversationsPaths.personal} className="btn-discret my-2 shrink-0">
          {labelWithCount("Toutes mes conversations", countElsewhere, ["non lu", "non lus"])}
        </CrossHostLink>
      )}
    </nav>
  );
};
