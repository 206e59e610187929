import type { ComponentProps } from "react";
import { InfosIcon } from "@/ui/buttons/InfosIcon";
import { CountBadge } from "@/ui/feedback/CountBadge";

type HeaderIconButtonProps = ComponentProps<"button"> & {
  label: string;
  /** How many things wait behind it; null for none, or while it isn't known. */
  count?: number | null;
};

/** An icon of the header, with its name as a hint. */
export const HeaderIconButton = ({ label, count = null, children, ...button }: HeaderIconButtonProps) => (
  <InfosIcon labelIcon={label}>
    <button
      type="button"
      aria-label={count ? `${label} (${count})` : label}
      className="grid size-10 place-items-center rounded-control text-muted hover:bg-accent-soft hover:text-ink pointer-coarse:size-11"
      {...button}
    >
      <CountBadge count={count}>{children}</CountBadge>
    </button>
  </InfosIcon>
);
