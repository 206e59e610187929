/*
 * Mounts one page with what its hooks read: a location built from its own URL, a router that finds
 * its pane, and the answers needed when someone tries to leave it. The providers surround
 * `PageSwitch`, so the route is matched against that location rather than the browser's.
 */
import { memo, type RefObject, useContext, useMemo } from "react";
import { UNSAFE_LocationContext as LocationContext, NavigationType } from "react-router";
import { MountedPageContext } from "@/core/navigation/leaving/unsavedWork";
import { useRouter } from "@/core/navigation/routerHooks";
import { preloadRoute } from "@/core/navigation/routes/RoutedPage";
import { ModuleHeaderProvider } from "@/ui/page/header/ModuleHeaderProvider";
import { findPage } from "../state/paneHistory";
import { addressOf } from "../state/paneUrl";
import type { PaneEntry } from "../state/splitWorkspaceState";
import { createMountedPage } from "./createMountedPage";
import { createPaneRouter } from "./createPaneRouter";
import { PageErrorBoundary } from "./PageErrorBoundary";
import { PageRouterContext } from "./PageRoute";
import { PageSwitch, WorkspacePagesContext } from "./WorkspacePages";
import type { WorkspaceView } from "./workspaceView";

type LivePageProps = PaneEntry & { shownView: RefObject<WorkspaceView> };

/**
 * Renders the page of a URL under a location of its own, so that navigating elsewhere doesn't render it again. The
 * router has no component for that, only the context that its hooks read.
 */
export const LivePage = memo(({ url, visit, shownView }: LivePageProps) => {
  const application = useRouter();
  const pages = useContext(WorkspacePagesContext);
  // Gets a lookup by visit, not a fixed pane: each navigation finds the page where it is then,
  // even after it moved to another pane.
  const router = useMemo(() => createPaneRouter((split) => findPage(split, visit), application), [visit, application]);
  // Takes the ref itself, so the object stays the same while its methods read the latest view.
  const mountedPage = useMemo(() => createMountedPage(visit, shownView), [visit, shownView]);
  // Memoized because a new object would render every reader of the location again. The key is the
  // visit, so it survives a change of URL.
  const ownLocation = useMemo(() => {
    const { pathname, search, hash } = addressOf(url);
    const location = { pathname, search, hash, state: null, key: visit, mask: undefined };
    return { location, navigationType: NavigationType.Pop };
  }, [url, visit]);

  return (
    <PageRouterContext value={router}>
      <LocationContext value={ownLocation}>
        <PageErrorBoundary url={url} onRedirect={router.replace} onRetry={() => preloadRoute(pages, url)}>
          <MountedPageContext value={mountedPage}>
            <ModuleHeaderProvider>
              <PageSwitch pages={pages} />
            </ModuleHeaderProvider>
          </MountedPageContext>
        </PageErrorBoundary>
      </LocationContext>
    </PageRouterContext>
  );
});
