import { type QueryKey, useQueryClient } from "@tanstack/react-query";
import { isActiveEspace } from "@/core/api/activeEspace";
import { EspaceSwitchError } from "@/core/records/apiErrors";
import { isPlainObject } from "@/core/values/isPlainObject";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { type LiveQueryOptions, type Load, useLiveQuery } from "./useLiveQuery";

/** The workspace comes last, so that a prefix such as ["inventaire"] still names a module's queries. */
export const espaceQueryKey = (key: QueryKey, espaceId: number | undefined): QueryKey => [...key, { espaceId }];

export const isEspaceQueryKey = (key: QueryKey) => {
  const last = key.at(-1);
  return isPlainObject(last) && "espaceId" in last;
};

/** Loads data of the active workspace. The key starts with the module and holds all that `load` depends on. */
export const useEspaceQuery = <Data>(key: QueryKey, load: Load<Data> | null, options?: LiveQueryOptions<Data>) => {
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const loadInEspace: typeof load = load && espaceId ? (context) => loadIfActive(espaceId, () => load(context)) : null;
  return useLiveQuery(espaceQueryKey(key, espaceId), loadInEspace, options);
};

/** For code that waits for an answer: it shares the request, or the answer of a moment ago, of a query with the same key. */
export const useEspaceFetch = () => {
  const queryClient = useQueryClient();
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  return <Data>(key: QueryKey, load: () => Promise<Data>) => {
    if (!espaceId) throw new EspaceSwitchError();
    return queryClient.fetchQuery({
      queryKey: espaceQueryKey(key, espaceId),
      queryFn: () => loadIfActive(espaceId, load),
      staleTime: 5000,
    });
  };
};

/** Module clients call the active workspace: a reload that starts just after a switch would cache the wrong one's data. */
export const loadIfActive = async <Data>(espaceId: number, load: () => Promise<Data>) => {
  if (!isActiveEspace(espaceId)) throw new EspaceSwitchError();
  return load();
};
