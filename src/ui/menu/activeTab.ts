import { isPathUnder } from "@/core/navigation/appPaths";
import type { MenuTab } from "./menuTabs";

type Location = { pathname: string; search: string };

/** The menu's href that matches the current location: the longest one, and the first of equals. */
export const findActiveHref = (tabs: readonly MenuTab[], { pathname, search }: Location) => {
  const aliased = tabs.find(({ alias }) => alias && isPathUnder(pathname, alias));
  if (aliased?.href) return aliased.href;
  const address = search ? `${pathname}?${search}` : pathname;
  return tabs
    .flatMap((tab) => [tab, ...(tab.extras ?? [])])
    .flatMap(({ href }) => href ?? [])
    .filter((href) => href === address || href === pathname || (href !== "/" && pathname.startsWith(`${href}/`)))
    .reduce((longest, href) => (href.length > longest.length ? href : longest), "");
};

export const isActiveTab = (tab: MenuTab, activeHref: string) => {
  const entries = [tab, ...(tab.extras ?? [])];
  return entries.some(({ href }) => href)
    ? entries.some(({ href }) => href && href === activeHref)
    : entries.some(({ active, isActive }) => active || isActive);
};
