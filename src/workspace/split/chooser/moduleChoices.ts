import { isPathUnder } from "@/core/navigation/appPaths";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { addressOf, normalizePaneUrl } from "../state/paneUrl";
import {
  currentEntry,
  type PaneHistory,
  type PaneId,
  paneIds,
  type SplitWorkspaceState,
} from "../state/splitWorkspaceState";

/** A module that can be placed in a pane, on the page at `url` if it has one that a pane can show. */
export type SplitModuleChoice = {
  code: ModuleKey;
  label: string;
  pathname: string;
  url: string | null;
  maintenance: boolean;
};

export const isPageOfModule = (url: string, { pathname }: SplitModuleChoice) =>
  isPathUnder(addressOf(url).pathname, pathname);

/** The module whose page a pane shows. */
export const moduleInPane = (pane: PaneHistory, choices: SplitModuleChoice[]) => {
  const entry = currentEntry(pane);
  return entry && (choices.find((choice) => isPageOfModule(entry.url, choice)) ?? null);
};

/** The modules that a pane can still take: each is open in one pane at most. */
export const choicesForPane = (choices: SplitModuleChoice[], { panes }: SplitWorkspaceState, pane: PaneId) => {
  const others = paneIds.flatMap((other) => (other === pane ? [] : (currentEntry(panes[other])?.url ?? [])));
  return choices.filter((choice) => !others.some((url) => isPageOfModule(url, choice)));
};

/** The page on which a module opens in a pane: its own, or else the first of the given ones; null for none. */
export const modulePaneUrl = (code: ModuleKey, pathname: string, pages: string[]) =>
  normalizePaneUrl(pathname) ??
  pages.filter((path) => path.startsWith(`/espace/${code}/`) && !path.includes(":")).sort()[0] ??
  null;
