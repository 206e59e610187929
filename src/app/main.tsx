/*
 * Starts the application: it sets the theme, hands the navigation code its routes and dialogs,
 * renders AppRoot and then sends the start-up requests. The order matters at both ends: the
 * platform status import must stay first, and the prefetch must follow the first render.
 */
import "./shell/askPlatformFirst";
import "@/ui/theme.css";
import { StrictMode } from "react";
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { BrowserRouter } from "react-router";
import { setLeavingQuestion } from "@/core/navigation/leaving/leavePages";
import { setInAppRoutePatterns, setOfflineNotice } from "@/core/navigation/openLink";
import { installBrowserShell } from "@/core/shell/browser/installBrowserShell";
import { routes } from "@/routing/routes";
import { addToRouteManifest } from "@/ui/page/header/routeManifest";
import { applyTheme, readSystemTheme, readThemePreference, resolveTheme } from "@/ui/theme/ThemeProvider";
import { showToast } from "@/ui/toasts/showToast";
import { AppRoot } from "./AppRoot";
import { prefetchStartUp } from "./prefetchStartUp";
import { askToLeave } from "./shell/askToLeave";

const root = document.getElementById("root");
if (!root) throw new Error("La racine Android est absente.");

// Done before React renders, so that the first paint already has the right colours.
applyTheme(resolveTheme(readThemePreference(), readSystemTheme()));
/**
 * One list feeds both the link patterns and the route manifest, so the two can't disagree.
 */
const paths = routes.map(({ path }) => path);
setInAppRoutePatterns(paths);
addToRouteManifest(paths);
setLeavingQuestion(askToLeave);
setOfflineNotice(() =>
  showToast("error", "Vous êtes hors connexion. Vérifiez votre connexion Internet, puis réessayez."),
);

// Any mode but production gets the browser shell, and it has to be in place before the first
// render.
if (import.meta.env.MODE !== "production") installBrowserShell();

// The error boundaries report what they catch.
const reactRoot = createRoot(root, { onCaughtError: () => {} });
// The first render is only a loader. It registers the native bridge, which every request needs, and checks the session.
flushSync(() =>
  reactRoot.render(
    <StrictMode>
      <BrowserRouter>
        <AppRoot />
      </BrowserRouter>
    </StrictMode>,
  ),
);
// flushSync has finished the first render by now, so the bridge that prefetchStartUp reads the
// current address from is registered.
prefetchStartUp();
