import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { rememberQuery } from "@/core/navigation/lastQueries";
import {
  useWorkspacePathname,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import { parseId } from "@/core/records/parseId";

type ListStateOptions<Filter extends string> = {
  /** Keeps the state in the query of the pane's URL, so that a link and every way back restore it. */
  inUrl?: boolean;
  /** The name of the search text in the URL. */
  searchParam?: string;
  /** The search text to start with, for a list that is not in the URL. */
  initialSearch?: string;
  /** The filters to start with, likewise. */
  initialFilters?: Partial<Record<Filter, string>>;
  debounceMs?: number;
};

/** The search text, the filters and the page number of a list. A new search or filter goes back to the first page. */
export const useListState = <Filter extends string = never>({
  inUrl = false,
  searchParam = "search",
  initialSearch = "",
  initialFilters,
  debounceMs = 250,
}: ListStateOptions<Filter> = {}) => {
  const [params, changeParams] = useListParams(inUrl, { ...initialFilters, [searchParam]: initialSearch });
  const appliedSearch = params.get(searchParam) ?? "";

  // What is typed shows at once, and reaches the params after a pause.
  const [typed, setTyped] = useState<string | null>(null);
  if (typed === appliedSearch) setTyped(null);
  const change = (changes: Record<string, string | undefined>) =>
    changeParams({ ...(typed !== null && { [searchParam]: typed }), ...changes });
  const applySearch = useEffectEvent(() => change({ page: "" }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of the address by another field may have dropped this one
  useEffect(() => {
    if (typed === null) return;
    const apply = () => {
      stop();
      applySearch();
    };
    const stop = () => {
      clearTimeout(timer);
      document.removeEventListener("click", apply, true);
    };
    const timer = setTimeout(apply, debounceMs);
    // Before a press on a row leaves the page: after it, the search would lead back to the list. Not as soon as the field
    // loses the focus, which would reload the list under the finger.
    if (inUrl) document.addEventListener("click", apply, true);
    return stop;
  }, [typed, params, debounceMs, inUrl]);

  return {
    /** The text in the search field: for `searchRows`. */
    search: typed ?? appliedSearch,
    setSearch: (text: string) => setTyped(text),
    /** The trimmed text once typing has paused: for a request. */
    debouncedSearch: appliedSearch.trim(),
    /** A filter that isn’t set is the empty text. */
    filter: (name: Filter) => params.get(name) ?? "",
    setFilters: (values: Partial<Record<Filter, string>>) => {
      // Chips that are put back report themselves too, and the page must stay.
      const isSame = Object.entries(values).every(([name, value]) => (params.get(name) ?? "") === (value ?? ""));
      if (!isSame) change({ ...values, page: "" });
    },
    /** From 1. */
    page: parseId(params.get("page")) ?? 1,
    setPage: (page: number) => change({ page: page > 1 ? String(page) : "" }),
  };
};

/** The address has followed by then, also on a slow phone. */
const addressDelayMs = 2000;

/** The list's params, in the URL or in the component. A change to the empty text removes a param. */
const useListParams = (inUrl: boolean, initialParams: Record<string, string>) => {
  const router = useWorkspaceRouter();
  const pathname = useWorkspacePathname();
  const address = useWorkspaceSearchParams().toString();
  // The address follows a moment later. Meanwhile the list shows what was asked for last: a date that is typed key by key
  // would else get its former value back.
  const [asked, setAsked] = useState<string[]>([]);
  const query = asked.includes(address) ? (asked.at(-1) ?? "") : address;
  useEffect(() => {
    if (asked.length === 0) return;
    const timer = setTimeout(() => setAsked([]), addressDelayMs);
    return () => clearTimeout(timer);
  }, [asked]);
  const urlParams = useMemo(() => new URLSearchParams(query), [query]);
  const [localParams, setLocalParams] = useState(() => new URLSearchParams(initialParams));

  useEffect(() => {
    if (inUrl) rememberQuery(pathname, query);
  }, [inUrl, pathname, query]);

  const changeParams = (changes: Record<string, string | undefined>) => {
    if (!inUrl) return setLocalParams((params) => withChanges(params, changes));
    const changed = withChanges(urlParams, changes).toString();
    setAsked([...asked, address, changed]);
    router.replace(changed ? `${pathname}?${changed}` : pathname, { scroll: false });
  };
  return [inUrl ? urlParams : localParams, changeParams] as const;
};

const withChanges = (params: URLSearchParams, changes: Record<string, string | undefined>) => {
  const changed = new URLSearchParams(params);
  for (const [name, value] of Object.entries(changes)) {
    if (value) changed.set(name, value);
    else changed.delete(name);
  }
  return changed;
};
