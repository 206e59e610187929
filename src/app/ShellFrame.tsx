import type { PropsWithChildren } from "react";
import { isPathUnder, isPublicCvPath } from "@/core/navigation/appPaths";
import { useTenantSubdomain } from "@/core/navigation/useTenantSubdomain";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { useAuth } from "@/core/session/contextAuthentification";
import { FloatingChatWindows } from "@/messaging/windows/FloatingChatWindows";
import { AppHeader } from "@/routing/appHeader/AppHeader";
import { AppToastContainer } from "@/routing/appHeader/AppToastContainer";
import { MobileNavigationController } from "@/routing/mobileNavigation/MobileNavigationController";
import { FramePiece } from "./FramePiece";
import { WorkspaceContextGate } from "./WorkspaceContextGate";

/** A workspace has a frame of its own; visitors see its public CV pages as pages of the platform. */
const useHasHeader = () => {
  const pathname = useWorkspacePathname();
  const tenantSubdomain = useTenantSubdomain();
  const { authStatus, utilisateur } = useAuth();
  const isVisitor = authStatus !== "checking" && utilisateur === null;
  return !isPathUnder(pathname, "/espace") || (isVisitor && tenantSubdomain === null && isPublicCvPath(pathname));
};

/** What stands around every page. */
export const ShellFrame = ({ children }: PropsWithChildren) => (
  <>
    {useHasHeader() && (
      <FramePiece>
        <AppHeader />
      </FramePiece>
    )}
    <WorkspaceContextGate>{children}</WorkspaceContextGate>
    <FramePiece>
      <MobileNavigationController />
    </FramePiece>
    <FramePiece>
      <AppToastContainer />
    </FramePiece>
    <FramePiece>
      <FloatingChatWindows />
    </FramePiece>
  </>
);
