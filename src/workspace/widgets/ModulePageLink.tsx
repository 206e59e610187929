import type { PropsWithChildren } from "react";
import { useReturnHere } from "@/core/navigation/useReturnHere";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { useMay } from "@/core/workspace/useMay";

/** A link to another module’s page, for those who may open it, or may switch on the module: the page leads there first. */
export const ModulePageLink = ({ href, children }: PropsWithChildren<{ href: string }>) => {
  const { canAccessHref } = useAccessControl();
  const may = useMay();
  const returnHere = useReturnHere();
  if (!canAccessHref(href) && !may("espace.modules.manage")) return null;
  return (
    <WorkspaceLink
      href={`${href}${href.includes("?") ? "&" : "?"}${returnHere}`}
      className="font-semibold text-accent underline"
    >
      {children}
    </WorkspaceLink>
  );
};
