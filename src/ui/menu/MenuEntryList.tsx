import type { ReactElement } from "react";
import { CrossHostLink } from "../buttons/CrossHostLink";
import { linkOf, type MenuEntry, textOf } from "./menuEntry";
import { PopupMenuContent, PopupMenuItem, PopupMenuPortal, PopupMenuRoot, PopupMenuTrigger } from "./PopupMenu";

type MenuEntryListProps = {
  /** The button that opens the list. */
  children: ReactElement;
  align: "start" | "end";
  entries: readonly MenuEntry[];
};

/** The list under a tab that groups others, and under the "Menu" button. */
export const MenuEntryList = ({ children, align, entries }: MenuEntryListProps) => (
  <PopupMenuRoot>
    <PopupMenuTrigger>{children}</PopupMenuTrigger>
    <PopupMenuPortal>
      <PopupMenuContent align={align} sideOffset={8} className="menu-header-dropdown">
        {entries.map((entry) => {
          const href = linkOf(entry);
          const text = textOf(entry.tab);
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
      </PopupMenuContent>
    </PopupMenuPortal>
  </PopupMenuRoot>
);
