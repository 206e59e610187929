import { pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { tenantUrl } from "@/core/navigation/hosts/tenantDomain";
import { tasmioReturnPath } from "@/core/navigation/tasmioPublicAccess";
import { useWorkspaceRouter, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { ApiHttpError } from "@/core/records/apiErrors";

/**
 * Leads into a workspace on its own host, and to the page for which the person came to choose one. The draft that this
 * page showed moves into the workspace first.
 */
export const useEspaceEntrance = () => {
  const router = useWorkspaceRouter();
  const returnPath = tasmioReturnPath(useWorkspaceSearchParams().get("redirect"));

  const enterEspace = async ({ espaceId, sousDomaine }: { espaceId: number; sousDomaine: string }) => {
    const path = returnPath === null ? "/espace" : await moveDraft(returnPath, espaceId);
    // The plans have no page on the workspace’s host.
    pushApplicationRoute(router, path.startsWith("/espace") ? tenantUrl(sousDomaine, path) : path);
  };
  return { returnPath, enterEspace };
};

const moveDraft = async (returnPath: string, espaceId: number) => {
  const { transferLocalDraftToWorkspace, MissingDraftError } = await import(
    "@/cv/drafts/transferLocalDraftToWorkspace"
  );
  try {
    return await transferLocalDraftToWorkspace(returnPath, espaceId);
  } catch (error) {
    // The browser’s Back leads here once more after the move. No workspace could be entered any longer.
    if (error instanceof MissingDraftError) return "/espace/tasmio";
    // Only its own pages can switch the module on.
    if (error instanceof ApiHttpError && error.code === "moduleAccessDenied")
      return `/espace/modules-permissions?redirect=${encodeURIComponent(returnPath)}`;
    throw error;
  }
};
