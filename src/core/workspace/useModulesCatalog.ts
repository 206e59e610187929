import { useQuery, useQueryClient } from "@tanstack/react-query";
import { useCallback, useEffect, useRef } from "react";
import { refreshQueries } from "../api/queryClient";
import { useRouter } from "../navigation/routerHooks";
import { useSocketContext } from "../realtime/contextSocket";
import { useSocketEvent } from "../realtime/useSocketEvent";
import type { ModuleRecord } from "../records/publicModules";
import type { LoadingStatus } from "./entitlementRules";
import { applyModuleAvailability, fetchModulesCatalog } from "./modulesCatalog";

const queryKey = ["modules", "catalogue"];
const noModules: ModuleRecord[] = [];
/** The server announces the modules one by one: one reload for all of them. */
const debounceMs = 50;

/** The platform's modules, which change as soon as the server announces it. */
export const useModulesCatalog = () => {
  const { socket } = useSocketContext();
  const router = useRouter();
  const queryClient = useQueryClient();

  const { data: catalog, error, refetch } = useQuery({ queryKey, queryFn: fetchModulesCatalog });
  useEffect(() => {
    if (error) console.error("[modules] La synchronisation a échoué.", error);
  }, [error]);

  const debounce = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(debounce.current), []);
  useSocketEvent(socket, "module:availabilityChanged", (payload) => {
    window.dispatchEvent(new CustomEvent("module:availabilityChanged", { detail: payload }));
    router.refresh();
    clearTimeout(debounce.current);
    debounce.current = setTimeout(() => {
      // Reloaded, not reset: pages and their forms stay on the screen meanwhile.
      refreshQueries(queryClient, []);
      router.refresh();
    }, debounceMs);
    queryClient.setQueryData<ModuleRecord[]>(
      queryKey,
      (modules) => modules && applyModuleAvailability(modules, payload),
    );
  });

  const statusWithoutCatalog = error ? "networkError" : "loading";
  const catalogStatus: LoadingStatus = catalog ? "ready" : statusWithoutCatalog;
  const reloadCatalog = useCallback(async () => {
    // `refetch` alone would join a first load that left before the change, and keep its answer.
    await queryClient.cancelQueries({ queryKey });
    await refetch({ throwOnError: true });
  }, [queryClient, refetch]);
  return { catalog: catalog ?? noModules, catalogStatus, reloadCatalog };
};
