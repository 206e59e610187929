import { QueryClient, type QueryFilters, type QueryKey } from "@tanstack/react-query";

/** No retry and no pause while offline: a failure shows at once, and nothing is sent later by itself. */
export const createQueryClient = () =>
  new QueryClient({
    defaultOptions: {
      queries: { retry: false, networkMode: "always", refetchOnWindowFocus: false },
      mutations: { retry: false, networkMode: "always" },
    },
  });

/** Reloads the queries whose key starts with the given one. Calls made in the same tick share one request. */
export const refreshQueries = async (queryClient: QueryClient, queryKey: QueryKey) => {
  // Invalidating alone would keep the answer of a first load that left before the change.
  await queryClient.cancelQueries({ queryKey });
  await queryClient.invalidateQueries({ queryKey }, { cancelRefetch: false });
};

/**
 * The same, once the requests that are running have ended: events that arrive faster than the answers must not cancel
 * each one in turn. Those that arrive meanwhile share the next request.
 */
export const refreshQueriesInTurn = async (queryClient: QueryClient, filters: QueryFilters) => {
  const running = queryClient.getQueryCache().findAll({ ...filters, fetchStatus: "fetching" });
  await Promise.allSettled(running.map(({ promise }) => promise));
  await queryClient.invalidateQueries(filters, { cancelRefetch: false });
};
