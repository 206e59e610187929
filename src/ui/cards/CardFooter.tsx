import type { ReactNode } from "react";
import { keepPressesInside } from "../buttons/keepPressesInside";

export type CardAction = {
  label: ReactNode;
  icon?: ReactNode;
  onClick: () => void;
  disabled?: boolean;
  /** Replaces the button's look. */
  className?: string;
};

export type CardActions = { primaryAction?: CardAction; secondaryAction?: CardAction };

/** A card's buttons. Two share a line, or each takes the width of a card that is too small. */
export const CardFooter = ({ primaryAction, secondaryAction }: CardActions) =>
  (primaryAction || secondaryAction) && (
    <footer
      {...keepPressesInside}
      className={`col-span-full flex flex-wrap gap-2 self-end justify-self-start compact:ml-auto ${secondaryAction ? "not-compact:w-full not-compact:max-w-104 not-compact:*:grow" : ""}`}
    >
      {primaryAction && <CardButton look="btn-compl-5" {...primaryAction} />}
      {secondaryAction && <CardButton look="btn-blanc" {...secondaryAction} />}
    </footer>
  );

/** In a compact card it is drawn 32 px high, and its `::after` keeps the touch target at 44 px. */
const CardButton = ({ label, icon, look, className = look, ...button }: CardAction & { look: string }) => (
  <button
    type="button"
    className={`relative compact:min-h-8! compact:gap-1.5 compact:px-2.5 compact:py-0 compact:text-sm compact:after:absolute compact:after:inset-x-0 compact:after:-inset-y-1.75 compact:[&>svg]:size-4 ${className}`}
    {...button}
  >
    {icon}
    {label}
  </button>
);
