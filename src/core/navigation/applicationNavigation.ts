/*
 * Decides whether an address can be opened by the client router or needs a full page load on
 * another origin, then carries that out. An address is resolved against the current location,
 * rewritten to its current path and checked against the known hosts and the administration's
 * pages, which yields a plan. The router gets the path of a client plan; a browser plan goes to
 * the native bridge if there is one, and otherwise to window.location after an event. Refused
 * addresses throw instead of giving a plan.
 */
import { currentLocationUrl, getNativeBridge } from "../shell/nativeBridge";
import { canonicalizeAppPath, classifyAppPath, isPathUnder, pathOf } from "./appPaths";
import { canonicalOrigin, classifyHostname } from "./hosts/tenantDomain";
import type { Router } from "./routerHooks";

/** Where a navigation leads: a path on the current origin, or an address on another one. */
export type NavigationPlan = { kind: "client" | "browser"; href: string };

export type NavigationType = "push" | "replace";

/** Sent on the window before a page of another origin replaces the current one. */
export const navigationProgressStartEvent = "brevantil:navigation-progress-start";

export type NavigationProgressStart = { url: string; navigationType: NavigationType; showImmediately: boolean };

/** Pages of the administration, which is an application of its own. */
const administrationPaths = [
  "/comptes/dashboard/systeme",
  "/comptes/systeme",
  "/comptes/bug-reports",
  "/comptes/email",
  "/comptes/parametres",
  "/service-client",
  "/service-client-invitations",
  "/premiere-connexion",
];

const webOrigin = () => {
  const setting: string | undefined = import.meta.env.NEXT_PUBLIC_WEB_URL;
  if (!setting || setting !== setting.trim()) throw new Error("NEXT_PUBLIC_WEB_URL doit être défini.");
  // canParse comes before the constructor, so that a malformed setting gives the message below and
  // not a TypeError.
  if (!/^https?:/.test(setting) || !URL.canParse(setting) || new URL(setting).origin !== setting) {
    throw new Error("NEXT_PUBLIC_WEB_URL doit être une origine canonique.");
  }
  return setting;
};

export const resolveApplicationNavigation = (href: string, current: string): NavigationPlan => {
  const here = new URL(current);
  const hereHost = classifyHostname(here.hostname);
  const target = new URL(href, here);
  if (!["http:", "https:"].includes(target.protocol)) {
    throw new Error("La navigation applicative doit utiliser HTTP ou HTTPS.");
  }
  // The current origin is exempt, which lets the application run on a host that classifyHostname
  // doesn't know, such as 127.0.0.1.
  if (target.origin !== here.origin && ["unknown", "infrastructure"].includes(classifyHostname(target.hostname).kind)) {
    throw new Error("La navigation applicative doit rester interne à Brevantil.");
  }
  // Must come before the checks below, which compare current paths: /crm/12 is judged as
  // /espace/crm/12.
  target.pathname = canonicalizeAppPath(target.pathname);
  if (administrationPaths.some((path) => isPathUnder(target.pathname, path))) {
    throw new Error("Les pages d’administration sont accessibles uniquement dans l’application admin web.");
  }

  // From the administration's host even a relative address goes to the web origin, so the plan is
  // never a client one.
  if (hereHost.kind === "infrastructure" && hereHost.subdomain === "admin") {
    return { kind: "browser", href: webOrigin() + pathOf(target) };
  }
  const leavesTenant =
    hereHost.kind === "tenantCandidate" && classifyAppPath(target.pathname) === "globalCanonicalOnly";
  const origin = leavesTenant ? canonicalOrigin().origin : target.origin;
  return origin === here.origin
    ? { kind: "client", href: pathOf(target) }
    : { kind: "browser", href: origin + pathOf(target) };
};

const hasPage = () => typeof window !== "undefined";

const planFromHere = (href: string) => resolveApplicationNavigation(href, currentLocationUrl().href);

const leaveForOrigin = (url: string, navigationType: NavigationType) => {
  const bridge = getNativeBridge();
  // With a bridge, neither the progress event nor window.location is used.
  if (bridge) return bridge.navigate(url, navigationType === "replace");
  const detail: NavigationProgressStart = { url, navigationType, showImmediately: true };
  window.dispatchEvent(new CustomEvent(navigationProgressStartEvent, { detail }));
  // Lets the loading overlay paint first.
  setTimeout(() => (navigationType === "push" ? window.location.assign(url) : window.location.replace(url)));
};

const navigateWith = (navigationType: NavigationType) => (router: Pick<Router, NavigationType>, href: string) => {
  // Without a window there is no current location to resolve against, so the router gets the
  // address untouched.
  if (!hasPage()) return router[navigationType](href);
  const plan = planFromHere(href);
  // Passes on the plan's path, not the given address: /crm reaches the router as /espace/crm.
  if (plan.kind === "client") router[navigationType](plan.href);
  else leaveForOrigin(plan.href, navigationType);
};

export const pushApplicationRoute = navigateWith("push");
export const replaceApplicationRoute = navigateWith("replace");

/** Whether a link leads to another host, so that it goes through `pushApplicationRoute`. */
export const isBrowserNavigation = (href: string) => hasPage() && planFromHere(href).kind === "browser";

/**
 * For callers that know they leave the origin. A same-origin address throws, since a full load
 * would discard the running application.
 */
export const navigateAcrossOrigins = (href: string, navigationType: NavigationType) => {
  if (!hasPage()) throw new Error("La navigation navigateur requiert le contexte client.");
  const plan = planFromHere(href);
  if (plan.kind === "client") throw new Error("Une route de la même origine doit passer par le routeur client.");
  leaveForOrigin(plan.href, navigationType);
};

export const invitationAcceptancePath = (espaceId: number) => {
  // Refuses fractions, NaN, zero, negatives, and integers too large to be exact.
  if (!Number.isSafeInteger(espaceId) || espaceId <= 0) throw new Error("espaceId doit être un entier positif.");
  return `/invitations/acceptation?espaceId=${espaceId}`;
};
