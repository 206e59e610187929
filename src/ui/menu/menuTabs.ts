import type { ReactNode } from "react";
import type { SessionUser } from "@/core/records/account";
import { type Access, isAllowed, type Requirements } from "../page/guards/isAllowed";

/** A tab of a menu, or an entry of a tab's own menu. */
export type MenuTab = Requirements & {
  key?: string;
  /** Another path that belongs to the tab: it is marked there, and below it, too. */
  alias?: string;
  label?: ReactNode;
  hideLabel?: boolean;
  title?: string;
  ariaLabel?: string;
  icon?: ReactNode;
  /** While the promise that it may return is pending, the tab is disabled. */
  onClick?: () => unknown;
  disabled?: boolean;
  /** Marks the tab of the current view. Tabs with an `href` are marked by the address alone. */
  active?: boolean;
  isActive?: boolean;
  /** Stays in the row when the others no longer fit. */
  alwaysVisible?: boolean;
  extras?: readonly MenuTab[];
  hidden?: boolean;
  canAccess?: (utilisateur: SessionUser | null) => boolean;
};

const isTabAllowed = (tab: MenuTab, access: Access) =>
  !tab.hidden && isAllowed(tab, access) && (!tab.canAccess || tab.canAccess(access.utilisateur));

/** The tabs that the person may use. An emptied group is dropped, unless it has a link or an action. */
export const filterVisibleMenuTabs = (tabs: readonly MenuTab[], access: Access): MenuTab[] =>
  tabs
    .filter((tab) => isTabAllowed(tab, access))
    .map((tab) => (tab.extras ? { ...tab, extras: filterVisibleMenuTabs(tab.extras, access) } : tab))
    .filter(({ extras, href, onClick }) => extras?.length !== 0 || href || onClick);
