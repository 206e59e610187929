import type { PropsWithChildren } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";

/** Leads to the page that adds what a choice lacks; its back button leads here again. */
export const SetupLink = ({ href, children }: PropsWithChildren<{ href: string }>) => (
  <WorkspaceLink
    href={`${href}?returnTo=${encodeURIComponent(useWorkspacePathname())}`}
    className="text-accent underline"
  >
    {children}
  </WorkspaceLink>
);
