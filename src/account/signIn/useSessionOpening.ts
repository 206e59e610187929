import { replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useAuth } from "@/core/session/contextAuthentification";

/**
 * Leaves for the first page of a session that the platform has just opened. Who is signed in is read first: no page may
 * take its owner for a stranger.
 */
export const useSessionOpening = () => {
  const router = useWorkspaceRouter();
  const { retry } = useAuth();
  return async (path: string, failureReport: string) => {
    await retry().catch((error: unknown) => console.error(failureReport, error));
    replaceApplicationRoute(router, path);
  };
};
