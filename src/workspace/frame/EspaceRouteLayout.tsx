import type { PropsWithChildren } from "react";
import type { Route } from "@/core/navigation/routes/route";
import { listWorkspacePages, WorkspacePagesContext } from "../split/pages/WorkspacePages";
import { EspaceFrame } from "./EspaceFrame";

/** Makes the layout of every workspace page, for an application with the given pages. */
export const createEspaceRouteLayout = (routes: Route[]) => {
  const pages = listWorkspacePages(routes);
  const EspaceRouteLayout = ({ children }: PropsWithChildren) => (
    <WorkspacePagesContext value={pages}>
      <EspaceFrame>{children}</EspaceFrame>
    </WorkspacePagesContext>
  );
  return { default: EspaceRouteLayout };
};
