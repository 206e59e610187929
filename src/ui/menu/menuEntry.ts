import type { MenuTab } from "./menuTabs";

/** A tab, or an entry of a tab's own menu, as it stands at this moment. */
export type MenuEntry = {
  /** Names it among the others, and among the actions under way. */
  name: string;
  tab: MenuTab;
  isActive: boolean;
  /** Disabled, or its action is under way. */
  isOff: boolean;
  run: () => void;
};

/** Where the entry leads as a link; one with an action of its own, or out of use, is none. */
export const linkOf = ({ tab, isOff }: MenuEntry) => (isOff || tab.onClick ? undefined : tab.href);

/** What a list writes for an entry, also where a row would show it without its label. */
export const textOf = ({ label, title, ariaLabel }: MenuTab) => label ?? title ?? ariaLabel ?? "";
