import { useState } from "react";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { useSettled } from "@/ui/data/useSettled";
import { PageHeader } from "@/ui/page/header/PageHeader";
import type { CommunicationsScope } from "../api/communicationsApi";
import { IncomingContactRequestsList } from "../contacts/IncomingContactRequestsList";
import { readMessagesFilters } from "./messagesFilters";
import { UnifiedConversations } from "./UnifiedConversations";
import { longestSearch, UnifiedMessagesSearch } from "./UnifiedMessagesSearch";
import { UnifiedThread } from "./UnifiedThread";
import { useFreshCommunications } from "./useFreshCommunications";

type UnifiedMessagesProps = {
  scope: CommunicationsScope;
  /** The conversation that is read beside the others. */
  conversationId: number | null;
};

/** Every conversation that the person may see, whatever its channel, and whom else they can write to. */
export const UnifiedMessages = ({ scope, conversationId }: UnifiedMessagesProps) => {
  const searchParams = useWorkspaceSearchParams();
  const [text, setText] = useState(() =>
    scope === "espace" ? (searchParams.get("search") ?? "").slice(0, longestSearch) : "",
  );
  const search = useSettled(text, 250).trim();
  const [filters, setFilters] = useState(() => readMessagesFilters([]));
  const [pages, setPages] = useState(1);
  useFreshCommunications();

  return (
    <PageHeader titre="Messages" infos="Toutes vos conversations autorisées, quel que soit leur canal.">
      <div className="flex flex-col gap-4">
        <UnifiedMessagesSearch
          scope={scope}
          text={text}
          search={search}
          filters={filters}
          onTextChange={(changed) => {
            setText(changed);
            setPages(1);
          }}
          onFiltersChange={(changed) => {
            setFilters(readMessagesFilters(changed));
            setPages(1);
          }}
        />
        {/* Outside the workspaces the requests have no page of their own. */}
        {scope === "personal" && conversationId === null && text === "" && <IncomingContactRequestsList hideEmpty />}
        <div className="md:grid md:h-[min(75dvh,100dvh-16rem)] md:min-h-96 md:grid-cols-[minmax(240px,32%)_1fr] md:grid-rows-[minmax(0,1fr)] md:overflow-hidden md:rounded-card md:border md:border-line md:bg-surface">
          <UnifiedConversations
            scope={scope}
            selectedId={conversationId}
            search={search}
            filters={filters}
            pages={pages}
            onMore={() => setPages(pages + 1)}
          />
          <UnifiedThread scope={scope} conversationId={conversationId} />
        </div>
      </div>
    </PageHeader>
  );
};
