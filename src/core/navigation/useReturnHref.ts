import { isSafeInternalPath, normalizeInternalLink } from "./appPaths";
import { useWorkspaceSearchParams } from "./workspaceNavigation";

/** The page that `returnTo` names in the URL: where the way back leads. */
export const useReturnHref = () => {
  const path = useWorkspaceSearchParams().get("returnTo");
  return path && isSafeInternalPath(path) ? normalizeInternalLink(path) : null;
};
