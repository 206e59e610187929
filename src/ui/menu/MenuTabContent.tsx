import { ChevronDown } from "lucide-react";
import type { ReactNode } from "react";
import type { MenuTab } from "./menuTabs";

type MenuTabContentProps = {
  tab: MenuTab;
  /** Shown after the label: a count, a badge. */
  extra?: ReactNode;
};

export const MenuTabContent = ({ tab: { label, hideLabel, extras = [] }, extra }: MenuTabContentProps) => (
  <>
    {label && !hideLabel && <span className="menu-header-tab-label max-w-60 truncate">{label}</span>}
    {extra && <span className="menu-header-tab-extra">{extra}</span>}
    {extras.length > 0 && <ChevronDown size={16} strokeWidth={1.75} aria-hidden />}
  </>
);
