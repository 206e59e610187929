import { type PropsWithChildren, useEffect } from "react";
import { isPublicCvPath, isSafeInternalPath } from "@/core/navigation/appPaths";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { isTasmioReturnPath, tasmioWorkspaceChoicePath } from "@/core/navigation/tasmioPublicAccess";
import {
  useWorkspacePathname,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import { useAuth } from "@/core/session/contextAuthentification";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { AccountSessionGuard } from "@/ui/page/guards/AccountSessionGuard";
import { EspaceWorkspaceProvider } from "../administration/EspaceWorkspaceProvider";

/** A CV page is kept as the way back: its link names no workspace, and its draft moves into the one that is chosen. */
const EspaceSelectionRedirect = () => {
  const router = useWorkspaceRouter();
  const pathname = useWorkspacePathname();
  const query = useWorkspaceSearchParams().toString();
  const here = query ? `${pathname}?${query}` : pathname;
  const isWayBack = isSafeInternalPath(here) && isTasmioReturnPath(pathname);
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
