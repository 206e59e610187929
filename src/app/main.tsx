import "@/ui/theme.css";
import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { BrowserRouter } from "react-router";
import { setInAppRoutePatterns } from "@/core/navigation/openLink";
import { installBrowserShell } from "@/core/shell/browser/installBrowserShell";
import { routes } from "@/routing/routes";
import { loadPage } from "@/routing/routeTable";
import { setRouteManifest } from "@/ui/page/header/routeManifest";
import { applyTheme, readSystemTheme, readThemePreference, resolveTheme } from "@/ui/theme/ThemeProvider";
import { AppRoot } from "./AppRoot";

const root = document.getElementById("root");
if (!root) throw new Error("La racine Android est absente.");

applyTheme(resolveTheme(readThemePreference(), readSystemTheme()));
const paths = routes.map(({ path }) => path);
setInAppRoutePatterns(paths);
setRouteManifest(paths);
loadPage(window.location.pathname);

if (import.meta.env.MODE !== "production") installBrowserShell();

// The error boundaries report what they catch.
createRoot(root, { onCaughtError: () => {} }).render(
  <StrictMode>
    <BrowserRouter>
      <AppRoot />
    </BrowserRouter>
  </StrictMode>,
);
