import { type PropsWithChildren, useEffect } from "react";
import { isPublicCvPath, isSafeInternalPath } from "@/core/navigation/appPaths";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { isJobApplicationPath, tasmioWorkspaceChoicePath } from "@/core/navigation/tasmioPublicAccess";
import {
  useWorkspacePathname,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import { useAuth } from "@/core/session/contextAuthentification";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { AccountSessionGuard } from "@/ui/page/guards/AccountSessionGuard";
import { EspaceWorkspaceProvider } from "../administration/EspaceWorkspaceProvider";

/**
 * The page of a local draft is kept as the way back, so that the draft moves into the workspace that is chosen. So is the
 * application to a job offer, whose link is sent without a workspace.
 */
const EspaceSelectionRedirect = () => {
  const router = useWorkspaceRouter();
  const pathname = useWorkspacePathname();
  const query = useWorkspaceSearchParams().toString();
  const here = query ? `${pathname}?${query}` : pathname;
  const showsDraft = isPublicCvPath(pathname) && /[/=]local-/.test(here);
  const isWayBack = isSafeInternalPath(here) && (showsDraft || isJobApplicationPath(pathname));
  const choicePath = isWayBack ? tasmioWorkspaceChoicePath(here) : "/comptes/espaces";
  useEffect(() => router.replace(choicePath), [router, choicePath]);
  return <LoadingBubble label="Redirection vers la sélection des espaces" />;
};

/** Shows a workspace's pages on its own host only; elsewhere visitors see the CV pages that need no workspace. */
export const EspaceWorkspace = ({ children }: PropsWithChildren) => {
  const tenantSubdomain = useTenantSubdomain();
  const pathname = useWorkspacePathname();
  const { authStatus } = useAuth();

  if (tenantSubdomain !== null) {
    return (
      <AccountSessionGuard>
        <EspaceWorkspaceProvider>{children}</EspaceWorkspaceProvider>
      </AccountSessionGuard>
    );
  }
  return isPublicCvPath(pathname) && authStatus !== "authenticated" ? children : <EspaceSelectionRedirect />;
};
