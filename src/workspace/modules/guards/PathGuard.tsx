import { LockKeyhole } from "lucide-react";
import type { PropsWithChildren } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { EmptyPage } from "@/ui/page/status/EmptyPage";

/** Shows a page of a module if the `accessRules` open it to the member, and says otherwise that they don’t. */
export const PathGuard = ({ moduleKey, children }: PropsWithChildren<{ moduleKey: ModuleKey }>) => {
  const pathname = useWorkspacePathname();
  const { canAccessHref } = useAccessControl();
  if (canAccessHref(pathname)) return children;
  return (
    <EmptyPage
      icon={LockKeyhole}
      titre="Accès refusé"
      text="Votre rôle ne permet pas d’ouvrir cette page."
      action={
        <WorkspaceLink href={`/espace/${moduleKey}`} className="btn-blanc">
          Retour au module
        </WorkspaceLink>
      }
    />
  );
};
