import type { LucideIcon } from "lucide-react";
import type { ComponentProps } from "react";

type BoutonIconProps = ComponentProps<"button"> & { icon: LucideIcon };

/** A button with a small icon. Without a text it needs an `aria-label`. */
export const BoutonIcon = ({ icon: Icon, children, className, ...button }: BoutonIconProps) => (
  <button type="button" className={className ?? (children ? "btn-blanc" : "btn-discret")} {...button}>
    <Icon size={16} strokeWidth={1.75} aria-hidden />
    {children && <span>{children}</span>}
  </button>
);
