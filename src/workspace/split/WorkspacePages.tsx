import { createContext } from "react";
import type { RouteObject } from "react-router";
import { isPathUnder } from "@/core/navigation/appPaths";
import type { Route } from "@/routing/routes";
import { PageRoute } from "./PageRoute";
import { RoutedPage } from "./RoutedPage";

/** The pages of the workspaces, each inside its own layouts but without the workspace's frame, which comes first. */
export const listWorkspacePages = (routes: Route[]): RouteObject[] =>
  routes
    .filter(({ path }) => isPathUnder(path, "/espace"))
    .map(({ path, layouts: [_frame, ...layouts], page }) => ({
      path,
      element: (
        <PageRoute>
          <RoutedPage layouts={layouts} page={page} />
        </PageRoute>
      ),
    }));

/** What the panes can show. The application's list of pages names the frame, so the frame is given it. */
export const WorkspacePagesContext = createContext<RouteObject[]>([]);
