import { memo, useContext, useMemo } from "react";
import {
  UNSAFE_LocationContext as LocationContext,
  matchRoutes,
  NavigationType,
  UNSAFE_RouteContext as RouteContext,
  useRoutes,
} from "react-router";
import { loadModules } from "@/core/navigation/RoutedPage";
import { useRouter } from "@/core/navigation/routerHooks";
import { ModuleHeaderProvider } from "@/ui/page/header/ModuleHeaderProvider";
import { findPage } from "../state/paneHistory";
import { addressOf } from "../state/paneUrl";
import type { PaneEntry } from "../state/splitWorkspaceState";
import { createPaneRouter } from "./createPaneRouter";
import { PageErrorBoundary } from "./PageErrorBoundary";
import { PageRouterContext } from "./PageRoute";
import { WorkspacePagesContext } from "./WorkspacePages";

const noRoute = { outlet: null, matches: [], isDataRoute: false };

const PageHere = () => useRoutes(useContext(WorkspacePagesContext));

/**
 * Draws the page of an address at a location of its own: the application can be elsewhere, and going on there draws
 * nothing here again. The router has no component for that, only the contexts from which its hooks read.
 */
export const LivePage = memo(({ url, visit }: PaneEntry) => {
  const application = useRouter();
  const pages = useContext(WorkspacePagesContext);
  const router = useMemo(() => createPaneRouter((split) => findPage(split, visit), application), [visit, application]);
  const place = useMemo(() => {
    const { pathname, search, hash } = addressOf(url);
    const location = { pathname, search, hash, state: null, key: visit, mask: undefined };
    return { location, navigationType: NavigationType.Pop };
  }, [url, visit]);

  const fetchAgain = async () => {
    const [match] = matchRoutes(pages, url) ?? [];
    if (match) await loadModules(match.route);
  };
  return (
    <PageRouterContext value={router}>
      <LocationContext value={place}>
        <RouteContext value={noRoute}>
          <PageErrorBoundary url={url} onRedirect={router.replace} onRetry={fetchAgain}>
            <ModuleHeaderProvider>
              <PageHere />
            </ModuleHeaderProvider>
          </PageErrorBoundary>
        </RouteContext>
      </LocationContext>
    </PageRouterContext>
  );
});
