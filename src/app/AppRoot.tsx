import { Suspense, useEffect } from "react";
import { useLocation, useRoutes } from "react-router";
import { isPathUnder } from "@/core/navigation/appPaths";
import { useApplicationOrigin } from "@/core/navigation/hosts/useApplicationOrigin";
import { ApplicationOriginContext, navigationEvent } from "@/core/navigation/hosts/useTenantSubdomain";
import { AuthProvider } from "@/core/session/contextAuthentification";
import { isInsideShell } from "@/core/shell/shellPlugins";
import { routeTable } from "@/routing/routeTable";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { AppProviders } from "./AppProviders";
import { NotFoundScreen } from "./NotFoundScreen";
import { RouteErrorBoundary } from "./RouteErrorBoundary";
import { ConnectivityScreen } from "./shell/ConnectivityScreen";
import { followLinkClicks } from "./shell/followLinkClicks";
import { followShell } from "./shell/followShell";
import { keepTextOffButtons } from "./shell/keepTextOffButtons";
import { swallowDoublePresses } from "./shell/swallowDoublePresses";
import { useConnectivity } from "./shell/useConnectivity";
import { useRouterRegistration } from "./shell/useRouterRegistration";
import { useTitleFocus } from "./snapshot/pageFocus";

export const AppRoot = () => {
  const location = useLocation();
  const applicationOrigin = useApplicationOrigin();
  const isOpeningPage = useRouterRegistration(applicationOrigin);
  const { connectivity, attempt, retry } = useConnectivity();
  const page = useRoutes(routeTable);

  // The frames of a workspace and of the account have a side menu, and put their own `main` beside it.
  const isFramed = page && ["/espace", "/comptes"].some((frame) => isPathUnder(location.pathname, frame));
  const Page = isFramed ? "div" : "main";

  useTitleFocus(location);
  useEffect(swallowDoublePresses, []);
  useEffect(keepTextOffButtons, []);
  useEffect(followLinkClicks, []);
  useEffect(() => (isInsideShell() ? followShell() : undefined), []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: every change of the location is told, whatever it changes.
  useEffect(() => void window.dispatchEvent(new Event(navigationEvent)), [location]);

  // The session is checked in parallel with the connectivity: on a slow network the first page shows sooner.
  return (
    <AuthProvider key={attempt}>
      {connectivity === "online" ? (
        <RouteErrorBoundary routeKey={location.key}>
          {/* Another origin is another workspace: everything but the session is remounted. */}
          <ApplicationOriginContext key={applicationOrigin} value={applicationOrigin}>
            <AppProviders>
              <Page id="contenu" data-page-root>
                <RouteErrorBoundary routeKey={location.key}>
                  <Suspense fallback={<LoadingBubble />}>{page ?? <NotFoundScreen />}</Suspense>
                </RouteErrorBoundary>
              </Page>
            </AppProviders>
          </ApplicationOriginContext>
          {isOpeningPage && <LoadingBubble />}
        </RouteErrorBoundary>
      ) : (
        <main aria-live="polite">
          <ConnectivityScreen connectivity={connectivity} onRetry={retry} />
        </main>
      )}
    </AuthProvider>
  );
};
