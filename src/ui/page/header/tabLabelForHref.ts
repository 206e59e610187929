import type { MenuTab } from "@/ui/menu/menuTabs";

/** The page that an address opens, whatever it shows there. */
export const normalizeTabHref = (href: string) => href.replace(/[?#].*$/s, "").replace(/(?<=.)\/+$/s, "");

const nameOf = ({ label, title, ariaLabel }: MenuTab) =>
  [label, title, ariaLabel].flatMap((text) => (typeof text === "string" ? text.trim() : [])).find(Boolean);

/** How a menu calls the page of an address, or null for a page that it doesn't name. */
export const tabLabelForHref = (tabs: readonly MenuTab[], href: string): string | null => {
  for (const tab of tabs) {
    const ownName = tab.href && normalizeTabHref(tab.href) === href && nameOf(tab);
    const name = ownName || tabLabelForHref(tab.extras ?? [], href);
    if (name) return name;
  }
  return null;
};
