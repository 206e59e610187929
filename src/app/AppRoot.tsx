import { Suspense, useEffect } from "react";
import { useLocation, useRoutes } from "react-router";
import { useApplicationOrigin } from "@/core/navigation/useApplicationOrigin";
import { navigationEvent } from "@/core/navigation/useTenantSubdomain";
import { AuthProvider } from "@/core/session/contextAuthentification";
import { isInsideShell } from "@/core/shell/shellPlugins";
import { routeTable } from "@/routing/routeTable";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { AppProviders } from "./AppProviders";
import { ConnectivityScreen } from "./ConnectivityScreen";
import { followLinkClicks } from "./followLinkClicks";
import { followShell } from "./followShell";
import { NotFoundScreen } from "./NotFoundScreen";
import { RouteErrorBoundary } from "./RouteErrorBoundary";
import { useConnectivity } from "./useConnectivity";
import { useRouterRegistration } from "./useRouterRegistration";

export const AppRoot = () => {
  const location = useLocation();
  const applicationOrigin = useApplicationOrigin();
  const isOpeningPage = useRouterRegistration(applicationOrigin);
  const { connectivity, attempt, retry } = useConnectivity();
  const page = useRoutes(routeTable);

  useEffect(followLinkClicks, []);
  useEffect(() => (isInsideShell() ? followShell() : undefined), []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: every change of the location is told, whatever it changes.
  useEffect(() => void window.dispatchEvent(new Event(navigationEvent)), [location]);

  // Who is signed in is asked while the platform is tried: on a slow network the first page shows a second sooner.
  return (
    <AuthProvider key={attempt}>
      {connectivity === "online" ? (
        <RouteErrorBoundary routeKey={location.key}>
          {/* Another origin is another workspace: of the one before only the session stays. */}
          <AppProviders key={applicationOrigin}>
            <main>
              <RouteErrorBoundary routeKey={location.key}>
                <Suspense fallback={<LoadingBubble />}>{page ?? <NotFoundScreen />}</Suspense>
              </RouteErrorBoundary>
            </main>
          </AppProviders>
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
