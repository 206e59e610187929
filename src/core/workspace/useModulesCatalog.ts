import { useQuery, useQueryClient } from "@tanstack/react-query";
import { useCallback, useEffect, useRef } from "react";
import { useRouter } from "../navigation/routerHooks";
import { useSocketContext } from "../realtime/contextSocket";
import { useSocketEvent } from "../realtime/useSocketEvent";
import type { PublicModuleRecord } from "../records/publicModules";
import type { LoadingStatus } from "./entitlementRules";
import { applyModuleAvailability, fetchModulesCatalog } from "./modulesCatalog";

const queryKey = ["modules", "catalogue"];
const noModules: PublicModuleRecord[] = [];
/** The server announces the modules one by one; what follows is done once for all of them. */
const settlingTime = 50;

/** The platform's modules, which change as soon as the server announces it. */
export const useModulesCatalog = () => {
  const { socket } = useSocketContext();
  const router = useRouter();
  const queryClient = useQueryClient();

  const { data: catalog, error, refetch } = useQuery({ queryKey, queryFn: fetchModulesCatalog, retry: false });
  useEffect(() => {
    if (error) console.error("[modules] La synchronisation a échoué.", error);
  }, [error]);

  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(settling.current), []);
  useSocketEvent(socket, "module:availabilityChanged", (payload) => {
    window.dispatchEvent(new CustomEvent("module:availabilityChanged", { detail: payload }));
    router.refresh();
    clearTimeout(settling.current);
    settling.current = setTimeout(() => {
      // Everything is asked for again, and stays on the screen meanwhile with the forms on it.
      queryClient.invalidateQueries();
      router.refresh();
    }, settlingTime);
    queryClient.setQueryData<PublicModuleRecord[]>(
      queryKey,
      (modules) => modules && applyModuleAvailability(modules, payload),
    );
  });

  const statusWithoutCatalog = error ? "networkError" : "loading";
  const catalogStatus: LoadingStatus = catalog ? "ready" : statusWithoutCatalog;
  const reloadCatalog = useCallback(() => refetch({ throwOnError: true }), [refetch]);
  return { catalog: catalog ?? noModules, catalogStatus, reloadCatalog };
};
