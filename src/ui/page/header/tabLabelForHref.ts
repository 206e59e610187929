import type { MenuTab } from "@/ui/menu/menuTabs";

/** An href without its query, hash and trailing slashes. */
export const normalizeTabHref = (href: string) => href.replace(/[?#].*$/s, "").replace(/(?<=.)\/+$/s, "");

const nameOf = ({ label, title, ariaLabel }: MenuTab) =>
  [label, title, ariaLabel].flatMap((text) => (typeof text === "string" ? text.trim() : [])).find(Boolean);

/** The label of the tab that has this href, or null. */
export const tabLabelForHref = (tabs: readonly MenuTab[], href: string): string | null => {
  for (const tab of tabs) {
    const ownName = tab.href && normalizeTabHref(tab.href) === href && nameOf(tab);
    const name = ownName || tabLabelForHref(tab.extras ?? [], href);
    if (name) return name;
  }
  return null;
};
