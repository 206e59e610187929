import { useWorkspacePathname, useWorkspaceSearchParams } from "./workspaceNavigation";

/** The `returnTo` parameter with which another page leads back to this one. */
export const useReturnHere = () => {
  const here = `${useWorkspacePathname()}?${useWorkspaceSearchParams()}`;
  return `returnTo=${encodeURIComponent(here)}`;
};
