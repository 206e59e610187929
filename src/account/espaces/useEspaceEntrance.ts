import { pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { tasmioReturnPath } from "@/core/navigation/tasmioPublicAccess";
import { tenantUrl } from "@/core/navigation/tenantDomain";
import { useWorkspaceRouter, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";

/** Leads into a workspace on its own host, and to the page for which the person came to choose one. */
export const useEspaceEntrance = () => {
  const router = useWorkspaceRouter();
  const returnPath = tasmioReturnPath(useWorkspaceSearchParams().get("redirect"));
  return {
    returnPath,
    enterEspace: ({ sousDomaine }: { sousDomaine: string }) =>
      pushApplicationRoute(router, tenantUrl(sousDomaine, returnPath ?? "/espace")),
  };
};
