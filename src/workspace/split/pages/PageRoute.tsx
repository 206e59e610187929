import { createContext, type PropsWithChildren, useContext, useMemo } from "react";
import { useLocation } from "react-router";
import { type Router, useRouteParams, useRouter } from "@/core/navigation/routerHooks";
import { WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";

/** The router of the page rendered here. */
export const PageRouterContext = createContext<Router | null>(null);

/** Provides a page and its links with their URL, params and router. */
export const PageRoute = ({ children }: PropsWithChildren) => {
  const application = useRouter();
  const router = useContext(PageRouterContext) ?? application;
  const location = useLocation();
  const params = useRouteParams();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the parameters are part of the location.
  const route = useMemo(
    () => ({ router, pathname: location.pathname, search: location.search, params }),
    [router, location],
  );
  return <WorkspaceRouteProvider value={route}>{children}</WorkspaceRouteProvider>;
};
