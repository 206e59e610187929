import type { LucideIcon } from "lucide-react";

type DockIconProps = { icon: LucideIcon; size?: number; hasNews: boolean };

/** The icon of a place, with a dot while there is something there that the person hasn't seen. */
export const DockIcon = ({ icon: Icon, size = 20, hasNews }: DockIconProps) => (
  <span className="relative grid shrink-0 place-items-center">
    <Icon size={size} strokeWidth={1.75} aria-hidden />
    {hasNews && (
      <span
        role="img"
        aria-label="Nouveaux changements"
        className="-top-0.5 -right-1 absolute size-2 rounded-full bg-mark [--mark:var(--danger)]"
      />
    )}
  </span>
);
