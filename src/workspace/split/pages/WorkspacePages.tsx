import { createContext } from "react";
import { UNSAFE_RouteContext as RouteContext, useRoutes } from "react-router";
import { isPathUnder } from "@/core/navigation/appPaths";
import { RoutedPage } from "@/core/navigation/routes/RoutedPage";
import type { Route } from "@/core/navigation/routes/route";
import { PageRoute } from "./PageRoute";

/** Gives each route its element, which tells the page its URL and its router. */
export const withElements = (routes: Route[]) =>
  routes.map((route) => ({
    ...route,
    element: (
      <PageRoute>
        <RoutedPage route={route} />
      </PageRoute>
    ),
  }));
type WorkspacePages = ReturnType<typeof withElements>;

/** The workspace's pages, each inside its own layouts but without the outermost one: the workspace's frame. */
export const listWorkspacePages = (routes: Route[]) =>
  withElements(
    routes
      .filter(({ path }) => isPathUnder(path, "/espace"))
      .map((route) => ({ ...route, layouts: route.layouts.slice(1) })),
  );

/** What the panes can show. Passed in, since the route table imports the frame. */
export const WorkspacePagesContext = createContext<WorkspacePages>([]);

const noParentRoute = { outlet: null, matches: [], isDataRoute: false };

const MatchingPage = ({ pages }: { pages: WorkspacePages }) => useRoutes(pages);

/** Renders the page that matches the whole path; inside another route, `useRoutes` alone would match only the rest. */
export const PageSwitch = ({ pages }: { pages: WorkspacePages }) => (
  <RouteContext value={noParentRoute}>
    <MatchingPage pages={pages} />
  </RouteContext>
);
