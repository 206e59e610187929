import { normalizeInternalLink, pathOf } from "@/core/navigation/appPaths";
import { matchWorkspaceRoute } from "@/core/navigation/routes/matchWorkspaceRoute";
import { isReaderRoute } from "@/workspace/frame/isReaderRoute";

/** A dummy origin, for parsing relative URLs. */
const placeholderOrigin = "https://pane.invalid";

export const addressOf = (url: string) => new URL(url, placeholderOrigin);

const canStandInPane = (pathname: string) =>
  matchWorkspaceRoute(pathname, ["/espace/[...page]"]) !== null && !isReaderRoute(pathname);

/** The address of a page that a pane can show, or null when the text is none. */
export const normalizePaneUrl = (text: string) => {
  try {
    const target = addressOf(text);
    if (target.origin !== placeholderOrigin) return null;
    const url = normalizeInternalLink(pathOf(target));
    return canStandInPane(addressOf(url).pathname) ? url : null;
  } catch {
    return null;
  }
};
