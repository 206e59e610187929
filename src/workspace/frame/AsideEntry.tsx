import { type ComponentProps, createContext, type ReactNode, useContext } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { InfosIcon } from "@/ui/buttons/InfosIcon";

/** Whether the side menu is wide enough for words. */
export const AsideWidthContext = createContext(false);

type AsideEntryProps = ComponentProps<"button"> & {
  label: string;
  icon: ReactNode;
  /** What stands beside the icon where there is room, in place of the label. */
  children?: ReactNode;
  /** An address makes the entry a link. */
  href?: string;
  isActive?: boolean;
};

/** A line of the side menu: an icon with a hint, or with its words. */
export const AsideEntry = ({ label, icon, children = label, href, isActive = false, ...button }: AsideEntryProps) => {
  const isWide = useContext(AsideWidthContext);
  const look = `flex min-h-10 w-full items-center gap-2 rounded-control px-2 text-left -outline-offset-2 hover:bg-accent-soft pointer-coarse:min-h-11 ${isWide ? "" : "justify-center"} ${isActive ? "bg-accent-soft font-semibold text-accent" : ""}`;
  const content = (
    <>
      <span className="grid min-w-6.25 shrink-0 place-items-center">{icon}</span>
      {isWide && <span className="wrap-anywhere min-w-0 flex-1 leading-5">{children}</span>}
    </>
  );
  return (
    <InfosIcon labelIcon={label} placement="right" visible={!isWide}>
      {href ? (
        <WorkspaceLink
          href={href}
          aria-label={button["aria-label"] ?? label}
          aria-current={isActive ? "page" : undefined}
          className={look}
        >
          {content}
        </WorkspaceLink>
      ) : (
        <button type="button" aria-label={label} {...button} className={look}>
          {content}
        </button>
      )}
    </InfosIcon>
  );
};
