import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";

/** Under the header of a page that has no tab of its own. */
export const BackLink = (link: { href: string; children: string }) => (
  <WorkspaceLink
    {...link}
    className="-mt-1 mb-1 flex min-h-10 w-fit items-center text-accent text-sm hover:underline sm:-mt-4"
  />
);
