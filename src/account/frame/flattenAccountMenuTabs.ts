import type { MenuTab } from "@/ui/menu/menuTabs";

/** A line under an entry of the account's menu. */
export type AccountSubNavItem = {
  key: string;
  label: string;
  disabled: boolean;
  href?: string;
  onSelect?: () => unknown;
};

/** The tabs of a menu and, each after its own, those inside them. A tab without words has no line of its own. */
export const flattenAccountMenuTabs = (tabs: readonly MenuTab[], prefix: string): AccountSubNavItem[] =>
  tabs.flatMap((tab, index) => {
    const { href, onClick, disabled = false, extras = [] } = tab;
    const key = [prefix, tab.key ?? href ?? index].join("-");
    const label = [tab.label, tab.title, tab.ariaLabel].find((text) => typeof text === "string");
    const inside = flattenAccountMenuTabs(extras, key);
    return label === undefined ? inside : [{ key, label, disabled, href, onSelect: onClick }, ...inside];
  });
