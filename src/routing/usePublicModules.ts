import { useQuery } from "@tanstack/react-query";
import { publicModuleCatalogRequest } from "@/core/api/publicModuleCatalog";

/** The published modules: served from the cache, and refetched by every page that mounts. */
export const usePublicModules = (timeLimit?: number) =>
  useQuery({
    queryKey: ["publicModules"],
    queryFn: ({ signal }) =>
      publicModuleCatalogRequest(timeLimit ? AbortSignal.any([signal, AbortSignal.timeout(timeLimit)]) : signal),
  });
