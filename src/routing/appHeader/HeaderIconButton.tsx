import type { ComponentProps } from "react";
import { CrossHostLink } from "@/ui/CrossHostLink";
import { InfosIcon } from "@/ui/InfosIcon";
import { CountBadge } from "@/workspace/frame/CountBadge";

type HeaderIconButtonProps = ComponentProps<"button"> & {
  label: string;
  /** How many things wait behind it; null for none, or while it isn't known. */
  count?: number | null;
  /** An address makes it a link. */
  href?: string;
};

const look =
  "grid size-10 place-items-center rounded-control text-muted hover:bg-accent-soft hover:text-ink pointer-coarse:size-11";

/** An icon of the header, with its name as a hint. */
export const HeaderIconButton = ({ label, count = null, href, children, ...button }: HeaderIconButtonProps) => {
  const name = count ? `${label} (${count})` : label;
  const icon = <CountBadge count={count}>{children}</CountBadge>;
  return (
    <InfosIcon labelIcon={label}>
      {href ? (
        <CrossHostLink href={href} aria-label={name} className={look}>
          {icon}
        </CrossHostLink>
      ) : (
        <button type="button" aria-label={name} {...button} className={look}>
          {icon}
        </button>
      )}
    </InfosIcon>
  );
};
