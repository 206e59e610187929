import { type QueryKey, useInfiniteQuery } from "@tanstack/react-query";
import { useEffect, useRef } from "react";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { LoadingBubble } from "../feedback/LoadingBubble";
import { ErrorPage } from "../page/status/ErrorPage";
import { whenNearScreen } from "../whenNearScreen";
import { espaceQueryKey, loadIfActive } from "./useEspaceQuery";
import { type LiveQueryOptions, useLiveRefresh } from "./useLiveQuery";

type EndlessOptions = Pick<LiveQueryOptions, "refreshOn" | "refreshIf" | "staleTime">;

/**
 * A list of the active workspace that loads page after page as the person scrolls: place `<EndlessEnd>` after its last
 * row. `cursorAfter` gives what `load` needs for the page after this one, null after the last; the first gets null.
 */
export const useEndlessEspaceQuery = <Page, Cursor>(
  key: QueryKey,
  load: ((cursor: Cursor | null) => Promise<Page>) | null,
  cursorAfter: (page: Page) => Cursor | null,
  options: EndlessOptions = {},
) => {
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const queryKey = espaceQueryKey(key, espaceId);
  const isEnabled = load !== null && espaceId !== undefined;
  useLiveRefresh(queryKey, isEnabled, options);

  const loadAfter = (cursor: Cursor | null) => async () => {
    if (!isEnabled) throw new Error("Cette liste n’est pas disponible.");
    return loadIfActive(espaceId, () => load(cursor));
  };
  const query = useInfiniteQuery({
    queryKey: isEnabled ? queryKey : ["disabled"],
    queryFn: ({ pageParam: loadPage }) => loadPage(),
    initialPageParam: loadAfter(null),
    getNextPageParam: (page: Page) => {
      const cursor = cursorAfter(page);
      return cursor === null ? null : loadAfter(cursor);
    },
    staleTime: options.staleTime,
    enabled: isEnabled,
  });
  // `EndlessEnd` shows the failure of a further page.
  return { ...query, error: query.isFetchNextPageError ? null : query.error };
};

type EndlessEndProps = {
  query: Pick<
    ReturnType<typeof useEndlessEspaceQuery>,
    "hasNextPage" | "isFetchingNextPage" | "isFetchNextPageError"
  > & { fetchNextPage: () => Promise<unknown> };
  /** What is loading: "Chargement de la suite". */
  loading: string;
};

/** Stands after the last row, and loads the next page when it nears the screen. After a failure, a press does. */
export const EndlessEnd = ({ query, loading }: EndlessEndProps) => {
  const { hasNextPage, isFetchingNextPage, isFetchNextPageError, fetchNextPage } = query;
  const isWaiting = hasNextPage && !isFetchingNextPage && !isFetchNextPageError;
  const marker = useRef<HTMLDivElement>(null);

  useEffect(() => {
    if (isWaiting && marker.current) return whenNearScreen(marker.current, "500px", () => void fetchNextPage());
  }, [isWaiting, fetchNextPage]);

  if (isFetchingNextPage) return <LoadingBubble label={loading} />;
  if (isFetchNextPageError)
    return <ErrorPage mode="banner" error={new Error("La suite n’a pas pu être chargée.")} onRetry={fetchNextPage} />;
  return hasNextPage ? <div ref={marker} className="h-px" /> : null;
};
