import type { PropsWithChildren } from "react";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { useAccessControl } from "@/core/workspace/contextAccessControl";

/** Shows a page only to those whom the access rules let in. */
export const AdminGuard = ({ children }: PropsWithChildren) => {
  const pathname = useWorkspacePathname();
  const { canAccessHref } = useAccessControl();
  return canAccessHref(pathname) ? children : <p className="p-6 text-center text-muted">Accès refusé</p>;
};
