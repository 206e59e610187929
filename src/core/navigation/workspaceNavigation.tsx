import { createContext, useContext, useMemo } from "react";
import { type RouteParams, type Router, usePathname, useRouteParams, useRouter, useSearchParams } from "./routerHooks";

/** The route of a page shown in a pane of the workspace. */
export type WorkspacePane = { router: Router; pathname: string; search: string; params: RouteParams };

const WorkspacePaneContext = createContext<WorkspacePane | null>(null);

export const WorkspaceRouteProvider = WorkspacePaneContext.Provider;

export const useWorkspacePane = () => useContext(WorkspacePaneContext);

/** These four hooks read the page’s pane, or the application’s router outside a pane. */
export const useWorkspaceRouter = () => {
  const applicationRouter = useRouter();
  return useWorkspacePane()?.router ?? applicationRouter;
};

export const useWorkspacePathname = () => {
  const applicationPathname = usePathname();
  return useWorkspacePane()?.pathname ?? applicationPathname;
};

export const useWorkspaceSearchParams = () => {
  const applicationParams = useSearchParams();
  const search = useWorkspacePane()?.search;
  return useMemo(
    () => (search === undefined ? applicationParams : new URLSearchParams(search)),
    [search, applicationParams],
  );
};

export const useWorkspaceParams = () => {
  const applicationParams = useRouteParams();
  return useWorkspacePane()?.params ?? applicationParams;
};
