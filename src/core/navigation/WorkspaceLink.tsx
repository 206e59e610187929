import type { MouseEvent } from "react";
import { currentLocationUrl } from "../shell/nativeBridge";
import { normalizeInternalLink, pathOf } from "./appPaths";
import { isPlainClick } from "./isPlainClick";
import { Link, type LinkProps } from "./Link";
import type { PushOptions } from "./routerHooks";
import { matchWorkspaceRoute } from "./routes/matchWorkspaceRoute";
import { useWorkspacePane, type WorkspacePane } from "./workspaceNavigation";

/** Every page below /espace opens in the pane where its link is; the others leave the workspace's frame. */
const workspaceRoutePatterns = ["/espace/[...unavailablePath]"];

/** The path that a link opens inside a pane, or null when it leads out of it. */
const resolveInPane = (href: string, { pathname, search }: WorkspacePane) => {
  const here = new URL(pathname + search, currentLocationUrl());
  const target = new URL(href, here);
  if (target.origin !== here.origin) return null;
  const path = normalizeInternalLink(pathOf(target));
  return matchWorkspaceRoute(new URL(path, here).pathname, workspaceRoutePatterns) && path;
};

/** A link that stays in the pane of the workspace where it is clicked. */
export const WorkspaceLink = ({ onClick, keepPage, ...link }: LinkProps & PushOptions) => {
  const pane = useWorkspacePane();
  const openInPane = (event: MouseEvent<HTMLAnchorElement>) => {
    onClick?.(event);
    if (!pane || link.target || link.download !== undefined || !isPlainClick(event)) return;
    const path = resolveInPane(link.href, pane);
    if (!path) return;
    event.preventDefault();
    // A link that changes only the query leaves the page where it is read.
    const scroll = new URL(path, currentLocationUrl()).pathname !== pane.pathname;
    pane.router.push(path, { keepPage, scroll });
  };
  return <Link {...link} onClick={openInPane} />;
};
