import { useInfiniteQuery } from "@tanstack/react-query";
import { MessageSquare } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { useFollowedPresence } from "@/ui/presence/useFollowedPresence";
import { messagesClientErrorText } from "../api/messagesClientErrorText";
import { messagesInboxApi } from "../api/messagesInboxApi";
import { conversationDisplayTitle } from "../records/conversationDisplayTitle";
import type { InternalConversation } from "../records/messages";
import { useMessagesContext } from "../windows/MessagesProvider";
import { ConversationRow } from "./ConversationRow";
import { useOpenConversation } from "./useOpenConversation";

type ConversationsListProps = {
  /** In place of opening the conversation's page. */
  onConversationSelect?: ((conversation: InternalConversation, title: string) => void) | null;
  /** In a panel, which shows the latest ones only. */
  embedded?: boolean;
};

/** The person's conversations with other people, as the platform orders them. */
export const ConversationsList = ({ onConversationSelect = null, embedded = false }: ConversationsListProps) => {
  const { chatWindows } = useMessagesContext();
  const openConversation = useOpenConversation();
  const pageSize = embedded ? 10 : 20;
  const { data, error, isPending, hasNextPage, isFetchingNextPage, fetchNextPage } = useInfiniteQuery({
    queryKey: ["messages", "conversationPage", { pageSize }],
    queryFn: ({ pageParam }) => messagesInboxApi.conversationPage(pageSize, pageParam),
    initialPageParam: 0,
    getNextPageParam: ({ hasMore, offset, limit }) => (hasMore ? offset + limit : undefined),
    staleTime: 15_000,
    retry: false,
  });
  const conversations = data?.pages.flatMap(({ items }) => items) ?? [];
  const presenceMap = useFollowedPresence(conversations.map(({ partenaireUtilisateurId }) => partenaireUtilisateurId));

  const titleOf = (conversation: InternalConversation) =>
    chatWindows.find(({ conversationId }) => conversationId === conversation.conversationId)?.title ||
    conversationDisplayTitle(conversation);
  const select = (conversation: InternalConversation) =>
    onConversationSelect
      ? onConversationSelect(conversation, titleOf(conversation))
      : openConversation(conversation.conversationId);

  return (
    <>
      {error && (
        <p role="alert" className="px-3 py-2 text-danger text-sm">
          {messagesClientErrorText(error)}
        </p>
      )}
      {isPending && <LoadingBubble label="Chargement des conversations" />}
      {data && conversations.length === 0 && (
        <EmptyState titre="Aucun message" text="Vous n’avez aucun message pour le moment." icon={MessageSquare} />
      )}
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
      {!embedded && hasNextPage && (
        <Button className="mt-3" busy={isFetchingNextPage} onClick={() => fetchNextPage()}>
          {isFetchingNextPage ? "Chargement…" : "Voir plus"}
        </Button>
      )}
    </>
  );
};
