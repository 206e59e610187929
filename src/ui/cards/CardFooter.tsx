import type { ReactNode } from "react";
import { keepPressesInside } from "../buttons/keepPressesInside";

export type CardAction = {
  label: ReactNode;
  icon?: ReactNode;
  onClick: () => void;
  disabled?: boolean;
  /** Takes the place of the button's look. */
  className?: string;
};

export type CardActions = {
  primaryAction?: CardAction;
  secondaryAction?: CardAction;
  /** As a rule a `MenuModal`. */
  menu?: ReactNode;
};

const CardButton = ({ label, icon, ...button }: CardAction) => (
  <button type="button" {...button}>
    {icon}
    {label}
  </button>
);

/** What can be done with the record. Two buttons share the width, or stand under each other where it is too small. */
export const CardFooter = ({ primaryAction, secondaryAction, menu }: CardActions) =>
  (primaryAction || secondaryAction || menu) && (
    <footer {...keepPressesInside} className="relative mt-auto flex items-center gap-2">
      <div className={`flex min-w-0 flex-1 flex-wrap gap-2 ${secondaryAction ? "*:grow" : ""}`}>
        {primaryAction && <CardButton className="btn-compl-5" {...primaryAction} />}
        {secondaryAction && <CardButton className="btn-blanc" {...secondaryAction} />}
      </div>
      {menu}
    </footer>
  );
