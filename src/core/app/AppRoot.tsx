import { Suspense, useEffect } from "react";
import { useLocation, useRoutes } from "react-router";
import { useApplicationOrigin } from "@/core/navigation/useApplicationOrigin";
import { navigationEvent } from "@/core/navigation/useTenantSubdomain";
import { askSessionUserEarly } from "@/core/session/fetchSessionUser";
import { isInsideShell } from "@/core/shell/shellPlugins";
import { routeTable } from "@/routing/routeTable";
import { LoadingBubble } from "@/ui/LoadingBubble";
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
  const { connectivity, retry } = useConnectivity();
  const page = useRoutes(routeTable);

  useEffect(askSessionUserEarly, []);
  useEffect(followLinkClicks, []);
  useEffect(() => (isInsideShell() ? followShell() : undefined), []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: every change of the location is told, whatever it changes.
  useEffect(() => void window.dispatchEvent(new Event(navigationEvent)), [location]);

  if (connectivity !== "online") {
    return (
      <main aria-live="polite">
        <ConnectivityScreen connectivity={connectivity} onRetry={retry} />
      </main>
    );
  }
  // Another origin is another workspace: nothing of the one before stays.
  return (
    <RouteErrorBoundary routeKey={location.key}>
      <AppProviders key={applicationOrigin}>
        <main>
          <RouteErrorBoundary routeKey={location.key}>
            <Suspense fallback={<LoadingBubble />}>{page ?? <NotFoundScreen />}</Suspense>
          </RouteErrorBoundary>
        </main>
      </AppProviders>
      {isOpeningPage && <LoadingBubble />}
    </RouteErrorBoundary>
  );
};
