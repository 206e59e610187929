/*
 * Draws one entry of the account menu as a link and, when its menu leaves lines to show, a button
 * that folds them in and out. The parent decides on the mark and hears of clicks on the link
 * through `onOpen`, while the folding is state of this component alone. The lines are worked out
 * again on each render from the person's access rights.
 */
import { ChevronDown } from "lucide-react";
import { useId, useState } from "react";
import { isPathUnder } from "@/core/navigation/appPaths";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { InfosIcon } from "@/ui/buttons/InfosIcon";
import { filterVisibleMenuTabs } from "@/ui/menu/menuTabs";
import { isAllowed } from "@/ui/page/guards/isAllowed";
import { AccountSubNavLink } from "./AccountSubNavLink";
import type { AccountNavItem } from "./accountNavItems";
import { flattenAccountMenuTabs } from "./flattenAccountMenuTabs";

type AccountNavSectionProps = {
  item: AccountNavItem;
  pathname: string;
  isAlerted: boolean;
  /**
   * Runs on a click on the link, not on the button that unfolds the lines, so looking at the
   * submenu leaves the mark in place.
   */
  onOpen: () => void;
};

/** An entry of the account's menu, with the lines of its own menu when it has one. */
export const AccountNavSection = ({ item, pathname, isAlerted, onOpen }: AccountNavSectionProps) => {
  const { key, label, href, icon: Icon, menu } = item;
  const access = useAccessControl();
  // Ties the button to its group through `aria-controls`. A folded group is hidden but stays in
  // the document, so the id still points at an element.
  const submenuId = useId();
  const isActive = isPathUnder(pathname, href);
  // Null means that the person hasn't used the button yet, and the section then opens and closes
  // with the route. After the first press their choice holds, even when they move to another page,
  // until the component unmounts.
  const [chosen, setChosen] = useState<boolean | null>(null);
  // On the active page null gives true, and a press then stores false. `??` keeps that false,
  // where `||` would fall back to `isActive` and the section could never be closed.
  const isExpanded = chosen ?? isActive;

  // The requirements of the menu as a whole come first, then those of its tabs, and only what is
  // left gets flattened. The entry's key is the prefix, so the tab "wireguard" of the entry
  // "wireguard" becomes "wireguard-wireguard". An empty list removes both the button and the
  // group.
  const lines =
    menu && isAllowed(menu, access) ? flattenAccountMenuTabs(filterVisibleMenuTabs(menu.tabs, access), key) : [];
  const toggleLabel = `${isExpanded ? "Réduire" : "Afficher"} les menus de ${label}`;
  return (
    <div>
      <div className="flex items-center">
        <CrossHostLink
          href={href}
          onClick={onOpen}
          aria-current={isActive ? "page" : undefined}
          className="flex min-h-10 min-w-0 flex-1 items-center gap-3 rounded-control px-3 hover:bg-accent-soft aria-[current]:bg-accent-soft aria-[current]:font-semibold aria-[current]:text-accent pointer-coarse:min-h-11"
        >
          <Icon size={20} strokeWidth={1.75} aria-hidden className="shrink-0" />
          <span className="min-w-0 flex-1 wrap-anywhere">{label}</span>
          {isAlerted && (
            <InfosIcon labelIcon="Nouveaux changements">
              <span role="img" aria-label="Alerte en temps réel" className="size-2 rounded-full bg-danger" />
            </InfosIcon>
          )}
        </CrossHostLink>
        {lines.length > 0 && (
          <InfosIcon labelIcon={toggleLabel}>
            <button
              type="button"
              aria-label={toggleLabel}
              aria-expanded={isExpanded}
              aria-controls={submenuId}
              onClick={() => setChosen(!isExpanded)}
              className="grid size-10 place-items-center rounded-control text-muted hover:bg-accent-soft pointer-coarse:size-11"
            >
              <ChevronDown
                size={18}
                strokeWidth={1.75}
                aria-hidden
                className={`transition-transform ${isExpanded ? "rotate-180" : ""}`}
              />
            </button>
          </InfosIcon>
        )}
      </div>
      {lines.length > 0 && (
        // biome-ignore lint/a11y/useSemanticElements: these are links, no fields of a form
        <div id={submenuId} role="group" aria-label={`Menus de ${label}`} hidden={!isExpanded} className="pl-8">
          {lines.map((line) => (
            <AccountSubNavLink key={line.key} item={line} pathname={pathname} />
          ))}
        </div>
      )}
    </div>
  );
};
