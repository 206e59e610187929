import { useQuery } from "@tanstack/react-query";
import { publicModuleCatalogRequest } from "@/core/api/publicModuleCatalog";

/** The modules that the platform publishes: shown at once where they are known, and read anew by every page that opens. */
export const usePublicModules = (timeLimit?: number) =>
  useQuery({
    queryKey: ["publicModules"],
    queryFn: ({ signal }) =>
      publicModuleCatalogRequest(timeLimit ? AbortSignal.any([signal, AbortSignal.timeout(timeLimit)]) : signal),
    retry: false,
    networkMode: "always",
  });
