import type { MouseEvent } from "react";
import { isBrowserNavigation, pushApplicationRoute } from "@/core/navigation/applicationNavigation";
import { isPlainClick } from "@/core/navigation/isPlainClick";
import type { LinkProps } from "@/core/navigation/Link";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";

/** A link of a menu: some of its pages belong to another host than the current one, where a plain link doesn't lead. */
export const CrossHostLink = ({ onClick, ...link }: LinkProps) => {
  const router = useWorkspaceRouter();
  const follow = (event: MouseEvent<HTMLAnchorElement>) => {
    onClick?.(event);
    if (!isPlainClick(event) || !isBrowserNavigation(link.href)) return;
    event.preventDefault();
    pushApplicationRoute(router, link.href);
  };
  return <WorkspaceLink {...link} onClick={follow} />;
};
