import type { ComponentProps, ReactNode } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";

type DockEntryProps = ComponentProps<"button"> & {
  label: string;
  icon: ReactNode;
  /** An address makes the entry a link. */
  href?: string;
  isActive?: boolean;
};

/** A place of the phone's dock: an icon over its word. */
export const DockEntry = ({ label, icon, href, isActive = false, ...button }: DockEntryProps) => {
  const look = `flex min-h-14 w-full flex-col items-center justify-center gap-0.5 text-sm ${isActive ? "font-semibold text-accent" : "text-muted"}`;
  const content = (
    <>
      {icon}
      {label}
    </>
  );
  if (!href) {
    return (
      <button type="button" {...button} className={look}>
        {content}
      </button>
    );
  }
  return (
    <WorkspaceLink href={href} aria-current={isActive ? "page" : undefined} className={look}>
      {content}
    </WorkspaceLink>
  );
};
