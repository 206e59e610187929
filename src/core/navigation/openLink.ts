import { Browser } from "@capacitor/browser";
import { Network } from "@capacitor/network";
import { matchRoutes } from "react-router";
import { apiBaseUrl } from "../api/transport/apiUrl";
import { currentLocationUrl } from "../shell/nativeBridge";
import { isInsideShell } from "../shell/shellPlugins";
import { canonicalizeAppPath, classifyAppPath, pathOf } from "./appPaths";
import { canonicalOrigin, classifyHostname } from "./hosts/tenantDomain";

export type NavigationOptions = {
  /** Whether the page that opens is scrolled to its top: by default after `push` and `replace`, never after a link. */
  scroll?: boolean;
};

export type AppNavigateOptions = NavigationOptions & { replace: boolean; state: { applicationOrigin: string } };
type AppNavigate = (path: string, options: AppNavigateOptions) => unknown;

let appNavigate: AppNavigate | null = null;
let inAppRoutes: { path: string }[] = [];
let tellOffline = () => {};

export const setAppNavigate = (navigate: AppNavigate) => {
  appNavigate = navigate;
};

/** Which pages open inside the application: the patterns of its list of routes. */
export const setInAppRoutePatterns = (patterns: string[]) => {
  inAppRoutes = patterns.map((path) => ({ path }));
};

/** Says why a link to another site opens nothing. Handed in, since messages belong to a floor above. */
export const setOfflineNotice = (tell: () => void) => {
  tellOffline = tell;
};

/** The address of a link on the host that serves its path, or null for another site. */
const resolveOwnTarget = (href: string, base: string | URL) => {
  const target = new URL(href, base);
  const canonical = canonicalOrigin();
  const { kind } = classifyHostname(target.hostname, canonical);
  const isApplicationHost = kind === "canonical" || kind === "canonicalAlias" || kind === "tenantCandidate";
  const hasPlainOrigin = target.protocol === "https:" && target.port === canonical.port;
  if (!isApplicationHost || !hasPlainOrigin || target.username || target.password) return null;

  target.pathname = canonicalizeAppPath(target.pathname);
  if (kind === "canonicalAlias") target.hostname = canonical.hostname;
  if (kind === "tenantCandidate") {
    if (classifyAppPath(target.pathname) === "globalCanonicalOnly") target.hostname = canonical.hostname;
    else if (target.pathname === "/") target.pathname = "/espace";
  }
  return target;
};

/** Where a link leads inside the application, or null when it leaves it. */
export const resolveInAppTarget = (href: string, base: string | URL) => {
  const target = resolveOwnTarget(href, base);
  return target && matchRoutes(inAppRoutes, target.pathname) ? target : null;
};

const openInShellBrowser = async (url: string) => {
  try {
    const { connected } = await Network.getStatus();
    if (connected) return await Browser.open({ url });
    window.dispatchEvent(new Event("offline"));
    tellOffline();
  } catch (error) {
    console.error("Ouverture du lien impossible", error);
  }
};

/** Opens any link: inside the application, in the browser or through the system; other schemes are refused. */
export const openLink = (href: string, replace: boolean, { scroll }: NavigationOptions = {}) => {
  const here = currentLocationUrl();
  const target = resolveInAppTarget(href, here);
  if (target) {
    if (!appNavigate) throw new Error("La navigation Android n’est pas initialisée.");
    appNavigate(pathOf(target), { replace, scroll, state: { applicationOrigin: target.origin } });
    return;
  }

  const url = resolveOwnTarget(href, here) ?? new URL(href, here);
  // A local platform, which also serves files, has no certificate.
  const isFromPlatform = url.origin === new URL(apiBaseUrl()).origin;
  if (!isFromPlatform && !["https:", "mailto:", "tel:"].includes(url.protocol))
    throw new Error("Ce lien ne peut pas être ouvert.");
  if (!isInsideShell()) window.open(url, "_blank", "noopener,noreferrer");
  else if (url.protocol === "https:") openInShellBrowser(url.href);
  else window.location.assign(url);
};
