import type { ComponentProps, MouseEvent } from "react";
import { isBrowserNavigation, pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { isPlainClick } from "@/core/navigation/isPlainClick";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";

/** A link that also works when its target is on another host than the current one. */
export const CrossHostLink = ({ onClick, ...link }: ComponentProps<typeof WorkspaceLink>) => {
  const router = useWorkspaceRouter();
  const follow = (event: MouseEvent<HTMLAnchorElement>) => {
    onClick?.(event);
    if (!isPlainClick(event) || !isBrowserNavigation(link.href)) return;
    event.preventDefault();
    pushApplicationRoute(router, link.href);
  };
  return <WorkspaceLink {...link} onClick={follow} />;
};
