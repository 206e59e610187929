import { pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { conversationPath } from "./conversationPath";

/** Opens a conversation on the current host: the platform's host has no workspace pages. */
export const useOpenConversation = () => {
  const router = useWorkspaceRouter();
  const scope = useTenantSubdomain() === null ? "personal" : "espace";
  return (conversationId: number) => pushApplicationRoute(router, conversationPath(scope, conversationId));
};
