/*
 * Answers two questions about one visit, whether it survives a navigation and where it is shown,
 * by reading the view's ref at each call.
 */
import type { RefObject } from "react";
import { isPathUnder } from "@/core/navigation/appPaths";
import type { MountedPage } from "@/core/navigation/leaving/unsavedWork";
import { isReaderRoute } from "@/workspace/frame/isReaderRoute";
import { readSplit } from "../state/splitHistory";
import { followLocation, framesOf, staysInView, type WorkspaceView } from "./workspaceView";

/** Tells the ways out what becomes of a page, from what the workspace shows now. */
export const createMountedPage = (visit: string, shownView: RefObject<WorkspaceView>): MountedPage => ({
  visit,
  // Computes the view that `next` would give without showing it, then compares the page's path in
  // both.
  staysAt: (next, isReturn) =>
    isPathUnder(next.pathname, "/espace") &&
    !isReaderRoute(next.pathname) &&
    staysInView(visit, shownView.current, followLocation(shownView.current, next, isReturn)),
  findPlace: () => {
    const frame = framesOf(shownView.current).find(({ page }) => page?.visit === visit);
    if (!frame?.isCurrent) return "sur une autre page";
    // Without a split both sides are null, so the single page counts as this one.
    return frame.pane === (readSplit()?.active ?? null) ? "sur cette page" : "dans un autre panneau";
  },
});
