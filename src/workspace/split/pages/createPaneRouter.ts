import type { NavigationType } from "@/core/navigation/applicationNavigation";
import { pathOf } from "@/core/navigation/appPaths";
import type { Router } from "@/core/navigation/routerHooks";
import { currentLocationUrl } from "@/core/shell/nativeBridge";
import { moveInPane, navigateInPane, refreshPane } from "../state/paneHistory";
import { normalizePaneUrl } from "../state/paneUrl";
import { changeSplit, readSplit, writeSplit } from "../state/splitHistory";
import type { PaneId, SplitWorkspaceState } from "../state/splitWorkspaceState";

/** The pane that a router navigates in, and the base URL of its relative links. */
type Place = { pane: PaneId; url: string };

/**
 * Navigates inside a pane, or in the whole application while the view isn't split. A page that was closed while it was
 * saving has no pane any more: its navigations are ignored.
 */
export const createPaneRouter = (
  findPlace: (split: SplitWorkspaceState) => Place | null,
  application: Router,
): Router => {
  const open =
    (type: NavigationType): Router["push"] =>
    (href, options) => {
      const split = readSplit();
      if (!split) return application[type](href, options);
      const place = findPlace(split);
      if (!place) return;
      const here = new URL(place.url, currentLocationUrl());
      const target = new URL(href, here);
      const url = target.origin === here.origin ? normalizePaneUrl(pathOf(target)) : null;
      if (!url) return application.push(target.href, options);
      const keepsPage = type === "replace" || options?.keepPage === true;
      const step = type === "push" ? crypto.randomUUID() : undefined;
      writeSplit(navigateInPane(split, place.pane, url, keepsPage, step), type);
      // A pushed page gets a frame of its own, which starts at its top.
      if (type === "replace" && options?.scroll !== false) {
        document.querySelector(`[data-pane-scroller="${place.pane}"]`)?.scrollTo(0, 0);
      }
    };
  const inPane = (change: (split: SplitWorkspaceState, pane: PaneId) => SplitWorkspaceState) =>
    changeSplit((split) => {
      const place = findPlace(split);
      return place ? change(split, place.pane) : split;
    });
  const move = (steps: number) => inPane((split, pane) => moveInPane(split, pane, steps));

  return {
    push: open("push"),
    replace: open("replace"),
    back: () => (readSplit() ? move(-1) : application.back()),
    forward: () => (readSplit() ? move(1) : application.forward()),
    refresh: () => (readSplit() ? inPane(refreshPane) : application.refresh()),
  };
};
