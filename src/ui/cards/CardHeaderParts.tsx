import type { PropsWithChildren, ReactNode } from "react";
import { keepPressesInside } from "../buttons/keepPressesInside";

/** The small line above a card's title, with the record's status. */
export const CardEyebrow = ({ status, children }: PropsWithChildren<{ status: ReactNode }>) => (
  <div className="flex flex-wrap items-center gap-x-2 text-muted text-sm">
    <span className="wrap-anywhere min-w-0">{children}</span>
    {status}
  </div>
);

/** The menu in a card's top corner. It is positioned, to stay above a title link that covers the card. */
export const CardMenu = ({ children }: PropsWithChildren) => (
  <div {...keepPressesInside} className="relative col-start-3 row-start-1 -mt-2 -mr-2.5 flex self-start">
    {children}
  </div>
);
