import type { ReactElement } from "react";
import { CrossHostLink } from "../buttons/CrossHostLink";
import { linkOf, type MenuEntry, textOf } from "./menuEntry";
import { PopupMenu, PopupMenuItem } from "./PopupMenu";

type MenuEntryListProps = {
  /** The button that opens the list. */
  children: ReactElement;
  align: "start" | "end";
  entries: readonly MenuEntry[];
};

/** The list under a tab that groups others, and under the "Menu" button. */
export const MenuEntryList = ({ children, align, entries }: MenuEntryListProps) => (
  <PopupMenu trigger={children} side="bottom" align={align} offset={8} className="menu-header-dropdown">
    {entries.map((entry) => {
      const href = linkOf(entry);
      const text = (
        <>
          {textOf(entry.tab)}
          {entry.extra && <span className="menu-header-tab-extra ml-auto">{entry.extra}</span>}
        </>
      );
      return (
        <PopupMenuItem
          key={entry.name}
          asChild={href !== undefined}
          disabled={entry.isOff}
          onSelect={entry.run}
          aria-current={entry.isActive ? "page" : undefined}
          className={`menu-header-dropdown-item ${entry.isActive ? "is-active font-semibold text-accent" : ""}`}
        >
          {href === undefined ? text : <CrossHostLink href={href}>{text}</CrossHostLink>}
        </PopupMenuItem>
      );
    })}
  </PopupMenu>
);
