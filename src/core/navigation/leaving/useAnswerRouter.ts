import type { Router } from "../routerHooks";
import { useWorkspaceRouter } from "../workspaceNavigation";
import { useIsMounted } from "./useIsMounted";

/** The router for what an answer leads to: it does nothing once the person has left the page that asked. */
export const useAnswerRouter = (): Pick<Router, "push" | "replace"> => {
  const router = useWorkspaceRouter();
  const isMounted = useIsMounted();
  return {
    push: (...target) => isMounted() && router.push(...target),
    replace: (...target) => isMounted() && router.replace(...target),
  };
};
