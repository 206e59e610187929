/*
 * Feeds the unified conversation list from two queries: the scope's own conversations, page by
 * page, and the workspace shortcuts. Both become rows of one shape, are merged by conversation id
 * and come with a common loading state, errors and retry. The rows leave here unsorted, and the
 * search reaches the first query only, so the caller still has to arrange them.
 */
import { type CommunicationsScope, communicationsApi } from "../api/communicationsApi";
import { toShortcutEntries, toUnifiedEntries } from "./unifiedEntries";
import { useCommunicationsQuery } from "./useCommunicationsQuery";

/**
 * Also tells whether more may follow: with 2 pages, 200 rows mean perhaps, 199 mean the end.
 */
const pageLength = 100;

/**
 * Three pages give the offsets 0, 100 and 200, loaded together and joined in that order. If one
 * fails, the whole load fails.
 */
const loadPages = async (scope: CommunicationsScope, search: string, pages: number) => {
  const offsets = Array.from({ length: pages }, (_, page) => page * pageLength);
  const loaded = await Promise.all(offsets.map((offset) => communicationsApi.list(scope, offset, search, null)));
  return loaded.flat();
};

/** The conversations of the scope; in the personal one, also shortcuts to those held in workspaces. */
export const useUnifiedConversations = (
  scope: CommunicationsScope,
  search: string,
  pages: number,
  isShown: boolean,
) => {
  const own = useCommunicationsQuery(
    scope,
    ["communications", "unified", scope, search, pages],
    isShown ? () => loadPages(scope, search, pages) : null,
    { keepPrevious: true },
  );
  const shortcuts = useCommunicationsQuery(
    scope,
    ["messages", "espaceHistory"],
    isShown && scope === "personal" ? communicationsApi.espaceHistory : null,
  );

  // Shortcuts come first because the last entry of an id wins in the map below: a conversation
  // found in both lists keeps its own row.
  const entries = [...toShortcutEntries(shortcuts.data ?? []), ...toUnifiedEntries(own.data ?? [], scope)];
  const failed = [own, shortcuts].filter(({ isError }) => isError);
  return {
    // Deduplicated: a conversation can be a shortcut too, or move to another page while they load.
    entries: [...new Map(entries.map((entry) => [entry.conversationId, entry])).values()],
    isLoading: own.isLoading || own.isPlaceholderData || shortcuts.isLoading,
    errors: failed.map(({ error }) => error),
    // Only the failed queries load again; what the other one holds stays as it is.
    retry: () => Promise.all(failed.map(({ refetch }) => refetch())),
    hasMore: own.data?.length === pages * pageLength,
  };
};
