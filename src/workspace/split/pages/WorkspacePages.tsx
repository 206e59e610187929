import { createContext } from "react";
import { isPathUnder } from "@/core/navigation/appPaths";
import { RoutedPage } from "@/core/navigation/RoutedPage";
import type { Route } from "@/core/navigation/route";
import { PageRoute } from "./PageRoute";

/** The pages of the workspaces, each inside its own layouts but without the workspace's frame, which comes first. */
export const listWorkspacePages = (routes: Route[]) =>
  routes
    .filter(({ path }) => isPathUnder(path, "/espace"))
    .map(({ path, layouts: [_frame, ...layouts], page }) => ({
      path,
      layouts,
      page,
      element: (
        <PageRoute>
          <RoutedPage layouts={layouts} page={page} />
        </PageRoute>
      ),
    }));

/** What the panes can show. The application's list of pages names the frame, so the frame is given it. */
export const WorkspacePagesContext = createContext<ReturnType<typeof listWorkspacePages>>([]);
