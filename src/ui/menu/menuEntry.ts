import type { ReactNode } from "react";
import type { MenuTab } from "./menuTabs";

/** A tab, or an entry of a tab's own menu, with its current state. */
export type MenuEntry = {
  /** Its React key, and the key of its pending action. */
  name: string;
  tab: MenuTab;
  /** A counter or a badge, shown after the label. */
  extra?: ReactNode;
  isActive: boolean;
  /** Disabled, or its action is pending. */
  isOff: boolean;
  run: () => void;
};

/** The entry's href when it renders as a link: not with an `onClick`, nor while disabled. */
export const linkOf = ({ tab, isOff }: MenuEntry) => (isOff || tab.onClick ? undefined : tab.href);

/** An entry's text in a drop-down, also when the row hides its label. */
export const textOf = ({ label, title, ariaLabel }: MenuTab) => label ?? title ?? ariaLabel ?? "";
