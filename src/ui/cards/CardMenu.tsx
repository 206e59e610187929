import type { PropsWithChildren } from "react";
import { keepPressesInside } from "../buttons/keepPressesInside";

/** The menu in a card's top corner. It is positioned, to stay above a title link that covers the card. */
export const CardMenu = ({ children }: PropsWithChildren) => (
  <div {...keepPressesInside} className="relative col-start-3 row-start-1 -mt-2 -mr-2.5 flex self-start">
    {children}
  </div>
);
