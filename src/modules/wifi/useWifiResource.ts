import { type QueryKey, type Updater, useQueryClient } from "@tanstack/react-query";
import { useMemo } from "react";
import { refreshQueries } from "@/core/api/queryClient";
import { isPlainObject } from "@/core/values/isPlainObject";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { espaceQueryKey, useEspaceQuery } from "@/ui/data/useEspaceQuery";
import type { LiveQueryOptions } from "@/ui/data/useLiveQuery";
import { wifiErrorMessage } from "./wifiErrorMessage";

type WifiResourceOptions = Omit<LiveQueryOptions, "refreshIf"> & {
  /** An event that names another site reloads nothing. */
  siteId?: number | null;
};

/** A query of the module, kept under `["wifi", ...key]`, whose error is already in French. It fits `QueryView`. */
export const useWifiResource = <Data>(
  key: QueryKey,
  load: (() => Promise<Data>) | null,
  { siteId, ...options }: WifiResourceOptions = {},
) => {
  const queryClient = useQueryClient();
  const moduleKey = ["wifi", ...key];
  const queryKey = espaceQueryKey(moduleKey, useEspaceActive().contexte?.espace.espaceId);
  const { data, error, isLoading, isFetching, isPlaceholderData } = useEspaceQuery(moduleKey, load, {
    ...options,
    refreshIf: (payload) => !siteId || !isPlainObject(payload) || (payload.siteId ?? siteId) === siteId,
  });

  return {
    data,
    error: useMemo(() => error && new Error(wifiErrorMessage(error), { cause: error }), [error]),
    isLoading,
    isFetching,
    isPlaceholderData,
    /** Calls in a row share one request, which leaves after them. */
    refetch: () => refreshQueries(queryClient, queryKey),
    /** Shows the answer of a write. A load that left before it can’t overwrite it. */
    replace: (value: Updater<Data | undefined, Data | undefined>) => {
      void queryClient.cancelQueries({ queryKey });
      queryClient.setQueryData<Data>(queryKey, value);
    },
  };
};

export type WifiResource<Data> = ReturnType<typeof useWifiResource<Data>>;
