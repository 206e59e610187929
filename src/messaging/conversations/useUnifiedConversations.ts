import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { useAuth } from "@/core/session/contextAuthentification";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { type CommunicationsScope, communicationsApi } from "../api/communicationsApi";
import { toShortcutEntries, toUnifiedEntries } from "./unifiedEntries";

const pageLength = 100;

const loadPages = async (scope: CommunicationsScope, search: string, pages: number) => {
  const offsets = Array.from({ length: pages }, (_, page) => page * pageLength);
  const loaded = await Promise.all(offsets.map((offset) => communicationsApi.list(scope, offset, search, null)));
  return loaded.flat();
};

/** The conversations of the scope and, among a person's own, those that they hold in their workspaces. */
export const useUnifiedConversations = (
  scope: CommunicationsScope,
  search: string,
  pages: number,
  isShown: boolean,
) => {
  const utilisateurId = useAuth().utilisateur?.utilisateurId;
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const isPersonal = scope === "personal";
  const owner = isPersonal ? [utilisateurId] : [utilisateurId, espaceId];

  const own = useQuery({
    queryKey: ["communications", "unified", scope, ...owner, search, pages],
    queryFn: () => loadPages(scope, search, pages),
    enabled: isShown && (isPersonal || espaceId !== undefined),
    placeholderData: keepPreviousData,
    retry: false,
  });
  const shortcuts = useQuery({
    queryKey: ["messages", "espaceHistory", utilisateurId],
    queryFn: communicationsApi.espaceHistory,
    enabled: isShown && isPersonal,
    retry: false,
  });

  // A conversation that moved up while the pages were loaded is in two of them; a shortcut may lead to one of them too.
  const entries = [...toShortcutEntries(shortcuts.data ?? []), ...toUnifiedEntries(own.data ?? [], scope)];
  const failed = [own, shortcuts].filter(({ isError }) => isError);
  return {
    entries: [...new Map(entries.map((entry) => [entry.conversationId, entry])).values()],
    isLoading: own.isLoading || own.isPlaceholderData || shortcuts.isLoading,
    errors: failed.map(({ error }) => error),
    retry: () => Promise.all(failed.map(({ refetch }) => refetch())),
    hasMore: own.data?.length === pages * pageLength,
  };
};
