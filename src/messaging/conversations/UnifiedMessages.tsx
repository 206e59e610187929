import { useState } from "react";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { useListState } from "@/ui/data/useListState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import type { CommunicationsScope } from "../api/communicationsApi";
import { readMessagesFilters } from "./messagesFilters";
import { UnifiedConversations } from "./UnifiedConversations";
import { maxSearchLength, UnifiedMessagesSearch } from "./UnifiedMessagesSearch";
import { UnifiedThread } from "./UnifiedThread";

type UnifiedMessagesProps = {
  scope: CommunicationsScope;
  /** The selected conversation. */
  conversationId: number | null;
};

/** The conversations screen: the search, the conversations of every channel, and the selected thread. */
export const UnifiedMessages = ({ scope, conversationId }: UnifiedMessagesProps) => {
  const urlSearch = useWorkspaceSearchParams().get("search")?.slice(0, maxSearchLength);
  const list = useListState({ initialSearch: urlSearch });
  // A notification may lead here from this very page, to another person.
  const [followedSearch, setFollowedSearch] = useState(urlSearch);
  if (scope === "personal" && urlSearch !== followedSearch) {
    setFollowedSearch(urlSearch);
    if (urlSearch) list.setSearch(urlSearch);
  }
  const [filters, setFilters] = useState(() => readMessagesFilters([]));

  return (
    <PageHeader titre="Messages" infos="Toutes vos conversations autorisées, quel que soit leur canal.">
      {/* On a phone the thread covers the rest, which must not be reached behind it. */}
      <div className={`flex flex-col gap-4 ${conversationId === null ? "" : "max-md:invisible"}`}>
        <UnifiedMessagesSearch
          scope={scope}
          text={list.search}
          search={list.debouncedSearch}
          filters={filters}
          onTextChange={list.setSearch}
          onFiltersChange={(changed) => {
            setFilters(readMessagesFilters(changed));
            list.setPage(1);
          }}
        />
        <div className="md:grid md:h-[min(75dvh,100dvh-16rem)] md:min-h-96 md:grid-cols-[minmax(240px,32%)_1fr] md:grid-rows-[minmax(0,1fr)] md:overflow-hidden md:rounded-card md:border md:border-line md:bg-surface">
          <UnifiedConversations
            scope={scope}
            selectedId={conversationId}
            search={list.debouncedSearch}
            filters={filters}
            pages={list.page}
            onMore={() => list.setPage(list.page + 1)}
          />
          <UnifiedThread scope={scope} conversationId={conversationId} />
        </div>
      </div>
    </PageHeader>
  );
};
