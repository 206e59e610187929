/*
 * Loads the internal conversations page by page and shows them as one list, with the presence of
 * each partner. A selection goes to the caller's callback if there is one, and otherwise opens the
 * conversation. The same component serves the full page and the header's drop-down, which differ
 * in page size and in the button for more.
 */
import { useInfiniteQuery } from "@tanstack/react-query";
import { MessageSquare } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { useFollowedPresence } from "@/ui/presence/useFollowedPresence";
import { messagesClientFailure } from "../api/messagesClientErrorText";
import { messagesInboxApi } from "../api/messagesInboxApi";
import { conversationDisplayTitle } from "../records/conversationDisplayTitle";
import type { InternalConversation } from "../records/messages";
import { useMessagesContext } from "../windows/MessagesProvider";
import { ConversationRow } from "./ConversationRow";
import { useOpenConversation } from "./useOpenConversation";

type ConversationsListProps = {
  /** Replaces the navigation to the conversation's page. */
  onConversationSelect?: ((conversation: InternalConversation, title: string) => void) | null;
  /** In the header's drop-down: the first page only. */
  embedded?: boolean;
};

/** The user's internal conversations, in the server's order. */
export const ConversationsList = ({ onConversationSelect = null, embedded = false }: ConversationsListProps) => {
  const { chatWindows } = useMessagesContext();
  const openConversation = useOpenConversation();
  const pageSize = embedded ? 10 : 20;
  // The page size is part of the key, so the drop-down's pages of 10 and the full list's pages of
  // 20 are cached apart. Data counts as fresh for 15 seconds.
  const query = useInfiniteQuery({
    queryKey: ["messages", "conversationPage", { pageSize }],
    queryFn: ({ pageParam }) => messagesInboxApi.conversationPage(pageSize, pageParam),
    initialPageParam: 0,
    // With offset 20, limit 20 and more to come, the next page starts at 40. Undefined ends the
    // list, which makes hasNextPage false and hides the button.
    getNextPageParam: ({ hasMore, offset, limit }) => (hasMore ? offset + limit : undefined),
    // Joins the pages into one array, so the code below works with plain conversations.
    select: ({ pages }) => pages.flatMap(({ items }) => items),
    staleTime: 15_000,
  });
  // The partner id can be null; the row then looks under 0 in the map and falls back to null when
  // there is no entry.
  const presenceMap = useFollowedPresence(
    query.data?.map(({ partenaireUtilisateurId }) => partenaireUtilisateurId) ?? [],
  );

  // An open chat window's title comes first. The || also skips an empty title, not just a missing
  // one.
  const titleOf = (conversation: InternalConversation) =>
    chatWindows.find(({ conversationId }) => conversationId === conversation.conversationId)?.title ||
    conversationDisplayTitle(conversation);
  // The callback gets the same title as the row shows; the navigation needs just the id.
  const select = (conversation: InternalConversation) =>
    onConversationSelect
      ? onConversationSelect(conversation, titleOf(conversation))
      : openConversation(conversation.conversationId);

  return (
    <>
      <QueryView
        query={query}
        loading="Chargement des conversations"
        failure={messagesClientFailure}
        empty={
          <EmptyState titre="Aucun message" text="Vous n’avez aucun message pour le moment." icon={MessageSquare} />
        }
      >
        {(conversations) => (
          <ul className="flex flex-col gap-1">
            {conversations.map((conversation) => (
              <ConversationRow
                key={conversation.conversationId}
                conversation={conversation}
                title={titleOf(conversation)}
                status={presenceMap[conversation.partenaireUtilisateurId ?? 0]?.status ?? null}
                onSelect={() => select(conversation)}
              />
            ))}
          </ul>
        )}
      </QueryView>
      {!embedded && query.hasNextPage && (
        <Button className="mt-3" busy={query.isFetchingNextPage} onClick={() => query.fetchNextPage()}>
          {query.isFetchingNextPage ? "Chargement…" : "Voir plus"}
        </Button>
      )}
    </>
  );
};
