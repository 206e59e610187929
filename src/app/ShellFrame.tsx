/*
 * Lays out the skip link, the header, the page, the mobile navigation, the toasts and the chat
 * windows. The header and the three widgets after the page each have an error boundary of their
 * own, so one that throws disappears without taking the others along. The page itself goes through
 * WorkspaceContextGate, which may show a loader or an error in its place while the widgets stay
 * mounted.
 */
import type { PropsWithChildren } from "react";
import { isPathUnder, isPublicCvPath } from "@/core/navigation/appPaths";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { useAuth } from "@/core/session/contextAuthentification";
import { FloatingChatWindows } from "@/messaging/windows/FloatingChatWindows";
import { AppHeader } from "@/routing/appHeader/AppHeader";
import { AppToastContainer } from "@/routing/appHeader/AppToastContainer";
import { MobileNavigationController } from "@/routing/mobileNavigation/MobileNavigationController";
import { WorkspaceContextGate } from "./context/WorkspaceContextGate";
import { FrameErrorBoundary } from "./FrameErrorBoundary";
import { SkipLink } from "./snapshot/pageFocus";

/** A workspace has a frame of its own; visitors see its public CV pages as pages of the platform. */
const useHasHeader = () => {
  const pathname = useWorkspacePathname();
  const tenantSubdomain = useTenantSubdomain();
  const { authStatus, utilisateur } = useAuth();
  // During "checking" a null user proves nothing yet, so nobody counts as a visitor until the
  // session is known.
  const isVisitor = authStatus !== "checking" && utilisateur === null;
  // Outside "/espace" the first test settles it. Under it, the header needs all three: a visitor,
  // no tenant subdomain and a public CV path.
  return !isPathUnder(pathname, "/espace") || (isVisitor && tenantSubdomain === null && isPublicCvPath(pathname));
};

/** The frame around every page. */
export const ShellFrame = ({ children }: PropsWithChildren) => (
  <>
    <SkipLink />
    {useHasHeader() && (
      <FrameErrorBoundary>
        <AppHeader />
      </FrameErrorBoundary>
    )}
    <WorkspaceContextGate>{children}</WorkspaceContextGate>
    <FrameErrorBoundary>
      <MobileNavigationController />
    </FrameErrorBoundary>
    <FrameErrorBoundary>
      <AppToastContainer />
    </FrameErrorBoundary>
    <FrameErrorBoundary>
      <FloatingChatWindows />
    </FrameErrorBoundary>
  </>
);
