import type { PropsWithChildren } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { RefusedPage } from "./RefusedPage";

/** Shows a page of a module if the `accessRules` open it to the member, and says otherwise that they don’t. */
export const PathGuard = ({ moduleKey, children }: PropsWithChildren<{ moduleKey: ModuleKey }>) => {
  const pathname = useWorkspacePathname();
  const { canAccessHref } = useAccessControl();
  if (canAccessHref(pathname)) return children;
  return (
    <RefusedPage
      action={
        <WorkspaceLink href={`/espace/${moduleKey}`} className="btn-blanc">
          Retour au module
        </WorkspaceLink>
      }
    />
  );
};
