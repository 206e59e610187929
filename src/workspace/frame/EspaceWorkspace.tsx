import { type PropsWithChildren, useEffect } from "react";
import { isPublicCvPath } from "@/core/navigation/appPaths";
import { useTenantSubdomain } from "@/core/navigation/useTenantSubdomain";
import { useWorkspacePathname, useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useAuth } from "@/core/session/contextAuthentification";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { AccountSessionGuard } from "@/ui/page/guards/AccountSessionGuard";
import { EspaceWorkspaceProvider } from "../administration/EspaceWorkspaceProvider";

const EspaceSelectionRedirect = () => {
  const router = useWorkspaceRouter();
  useEffect(() => router.replace("/comptes/espaces"), [router]);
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
