/*
 * Renders a dock entry as a link when it has an address and as a button otherwise, with the same
 * look and content for both.
 */
import type { ComponentProps, ReactNode } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";

type DockEntryProps = ComponentProps<"button"> & {
  label: string;
  icon: ReactNode;
  /** An address makes the entry a link. */
  href?: string;
  isActive?: boolean;
};

/** An entry of the phone's dock: an icon over its label. */
export const DockEntry = ({ label, icon, href, isActive = false, ...button }: DockEntryProps) => {
  const look = `-outline-offset-2 flex min-h-14 w-full min-w-0 flex-col items-center justify-center gap-1 text-[11px] leading-4 tracking-tight ${isActive ? "font-semibold text-accent" : "text-muted"}`;
  const content = (
    <>
      {icon}
      <span className="max-w-full truncate px-px">{label}</span>
    </>
  );
  // An empty address counts as none. The look comes after the spread, so a className from the
  // caller doesn't replace it.
  if (!href) {
    return (
      <button type="button" {...button} className={look}>
        {content}
      </button>
    );
  }
  // Of the button's props only aria-label is handed on to the link; an onClick isn't.
  return (
    <WorkspaceLink
      href={href}
      aria-label={button["aria-label"]}
      aria-current={isActive ? "page" : undefined}
      className={look}
    >
      {content}
    </WorkspaceLink>
  );
};
