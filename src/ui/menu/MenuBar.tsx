/*
 * Lays out a row of tabs that fold into a list when the room runs out, with the settings in a list
 * of their own. All tabs are also drawn in an invisible strip; useFittingTabs is tied to that
 * strip and to the bar, and gives back the places of the tabs to show. Each tab becomes an entry
 * with its state and its action, and the row is then split into shown and folded ones. An entry's
 * name links it to its extra, its React key and its pending action.
 */
import { ArrowLeft, Building2, Menu as MenuIcon } from "lucide-react";
import type { ReactNode } from "react";
import { useWorkspacePathname, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { CrossHostLink } from "../buttons/CrossHostLink";
import { useAction } from "../data/useAction";
import { findActiveHref, isActiveTab } from "./activeTab";
import { ConfigurationButton } from "./ConfigurationButton";
import { MenuEntryList } from "./MenuEntryList";
import { MenuRowTab } from "./MenuRowTab";
import { MenuTabContent } from "./MenuTabContent";
import type { MenuEntry } from "./menuEntry";
import type { MenuTab } from "./menuTabs";
import { tabLook } from "./tabLook";
import { useFittingTabs } from "./useFittingTabs";

export type MenuBarProps = {
  tabs: readonly MenuTab[];
  /** The pages on which the module is set up, in a list of their own after the tabs. */
  configuration?: readonly MenuTab[];
  /** A counter or a badge after a tab's label, by the tab's key. */
  extras?: Readonly<Record<string, ReactNode>>;
  position: "gauche" | "centre" | "droite";
  /** The title of the module: with it, the row begins with a link to the workspaces. */
  titre?: string;
  /** Where that link leads instead. */
  exit?: { href: string; label: string };
  /** Renders a `div`, for use inside another header. */
  embedded?: boolean;
};

const alignments = { gauche: "mr-auto", centre: "mx-auto justify-center", droite: "ml-auto justify-end" };

/**
 * Shared by the real button and its invisible copy, so that the copy has the same content as the
 * button it stands for.
 */
const menuButton = (
  <>
    <MenuIcon size={18} strokeWidth={1.75} aria-hidden />
    Menu
  </>
);

/**
 * Compared by identity below: only this very object gets the building icon and is hidden on a
 * phone. An equal object passed as exit would be treated as another destination.
 */
const toEspaces = { href: "/comptes/espaces", label: "Retour aux espaces" };

export const MenuBar = ({
  tabs,
  configuration = [],
  extras = {},
  position,
  titre,
  exit = toEspaces,
  embedded = false,
}: MenuBarProps) => {
  const pathname = useWorkspacePathname();
  const search = useWorkspaceSearchParams().toString();
  // Tabs and settings are weighed together, so a setting with the better match takes the mark from
  // a tab.
  const activeHref = findActiveHref([...tabs, ...configuration], { pathname, search });
  // Keyed by the entry's name, so a running action turns off its own entry and not the whole menu.
  const action = useAction(async (_name: string, tab: MenuTab) => tab.onClick?.(), { keyOf: (name) => name });
  const { menu, strip, places } = useFittingTabs(tabs);

  const entryOf = (tab: MenuTab, name: string): MenuEntry => ({
    name,
    tab,
    extra: extras[name],
    isActive: isActiveTab(tab, activeHref),
    isOff: tab.disabled === true || action.isPendingFor(name),
    // Does nothing for a tab without an onClick, such as a plain link.
    run: () => tab.onClick && action.run(name, tab),
  });
  // Without a key or an address, the name is made of both positions: the second extra of the third
  // tab is "2-1". The place keeps such names apart between groups.
  const groupOf = (tab: MenuTab, place: number) =>
    (tab.extras ?? []).map((entry, index) => entryOf(entry, entry.key ?? entry.href ?? `${place}-${index}`));

  // Holds every tab, shown or not, because the strip has to draw them all. A tab without a key is
  // named by its place, so the first is "0".
  const row = tabs.map((tab, place) => ({
    entry: entryOf(tab, tab.key ?? String(place)),
    group: groupOf(tab, place),
    isShown: places.includes(place),
  }));
  const shown = row.filter(({ isShown }) => isShown);
  // A folded group is replaced by its own entries, which keeps the list flat: "Pistes" and a
  // "Suivi" that holds "Objectifs" become "Pistes" and "Objectifs".
  const folded = row
    .filter(({ isShown }) => !isShown)
    .flatMap(({ entry, group }) => (group.length > 0 ? group : [entry]));
  // Treats the settings as the group of a tab after the last one. With three tabs the place is 3,
  // which no tab has, so a made name such as "3-0" differs from those made for the tabs' own
  // extras.
  const settings = groupOf({ extras: configuration }, tabs.length);

  const Bar = embedded ? "div" : "header";
  const ExitIcon = exit === toEspaces ? Building2 : ArrowLeft;
  return (
    <Bar
      ref={menu}
      className={`menu-header menu-header--align-${position} relative flex w-full min-w-0 items-center gap-4 max-sm:gap-2 ${alignments[position]}`}
    >
      {titre && (
        <CrossHostLink
          href={exit.href}
          title={exit.label}
          aria-label={`${exit.label} depuis le module ${titre}`}
          // On a phone the workspace’s own menu leads there.
          className={`home-btn btn-icone ${exit === toEspaces ? "max-md:hidden" : ""}`}
        >
          <ExitIcon size={20} strokeWidth={1.75} aria-hidden />
        </CrossHostLink>
      )}
      <div aria-hidden className="invisible absolute inset-x-0 top-0 flex h-0 overflow-hidden">
        <div ref={strip} className="menu-header-measure flex shrink-0 gap-3 max-sm:gap-2">
          {row.map(({ entry: { name, tab, isActive } }) => (
            <span key={name} className={tabLook(isActive)}>
              <MenuTabContent tab={tab} extra={extras[name]} />
            </span>
          ))}
        </div>
        <span className={`menu-header-trigger-measure ${tabLook(false)}`}>{menuButton}</span>
      </div>
      {shown.length > 0 && (
        <div className="menu-header-tabs flex gap-3 max-sm:gap-2">
          {shown.map(({ entry, group }) => (
            <MenuRowTab key={entry.name} entry={entry} group={group} />
          ))}
        </div>
      )}
      {folded.length > 0 && (
        <MenuEntryList align="end" entries={folded}>
          <button
            type="button"
            className={`menu-header-trigger relative ${tabLook(folded.some(({ isActive }) => isActive))}`}
          >
            {menuButton}
            {folded.some(({ extra }) => extra) && (
              <span aria-hidden className="absolute top-1.5 right-1 size-2 rounded-full bg-danger" />
            )}
          </button>
        </MenuEntryList>
      )}
      {settings.length > 0 && (
        <MenuEntryList align="start" entries={settings}>
          <ConfigurationButton isActive={settings.some(({ isActive }) => isActive)} />
        </MenuEntryList>
      )}
    </Bar>
  );
};
