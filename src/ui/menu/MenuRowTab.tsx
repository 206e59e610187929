import { CrossHostLink } from "../buttons/CrossHostLink";
import { MenuEntryList } from "./MenuEntryList";
import { MenuTabContent } from "./MenuTabContent";
import { linkOf, type MenuEntry } from "./menuEntry";
import { tabLook } from "./tabLook";

type MenuRowTabProps = {
  entry: MenuEntry;
  /** The entries that the tab groups. */
  group: readonly MenuEntry[];
};

/** A tab in the row: a link, a button, or the button of a list. */
export const MenuRowTab = ({ entry, group }: MenuRowTabProps) => {
  const { tab, extra, isActive, isOff, run } = entry;
  const hasLabel = tab.label && !tab.hideLabel;
  const text = typeof tab.label === "string" ? tab.label : undefined;
  const hiddenName = hasLabel ? undefined : (tab.ariaLabel ?? tab.title ?? text);
  const href = linkOf(entry);
  const element = {
    className: tabLook(isActive),
    title: tab.title ?? hiddenName,
    "aria-label": hiddenName,
    ...(isActive && (href ? { "aria-current": "page" as const } : { "aria-pressed": true })),
    children: <MenuTabContent tab={tab} extra={extra} />,
  };

  if (group.length > 0) {
    return (
      <MenuEntryList align="start" entries={group}>
        <button type="button" disabled={isOff} {...element} />
      </MenuEntryList>
    );
  }
  return href ? (
    <CrossHostLink href={href} {...element} />
  ) : (
    <button type="button" disabled={isOff} onClick={run} {...element} />
  );
};
