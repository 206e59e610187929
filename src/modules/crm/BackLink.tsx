import { withLastQuery } from "@/core/navigation/lastQueries";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";

/** Under the header of a page that has no tab of its own. */
export const BackLink = ({ href, children }: { href: string; children: string }) => (
  <WorkspaceLink
    href={withLastQuery(href)}
    className="-mt-1 mb-1 flex min-h-10 w-fit items-center text-accent text-sm hover:underline sm:-mt-4"
  >
    {children}
  </WorkspaceLink>
);
