import { moduleKeys } from "../records/moduleKeys";

export const cvModuleRootPath = "/espace/tasmio";
export const cvModelsPath = "/espace/tasmio/models";
export const cvImportPath = "/espace/tasmio/importation-cv";
export const cvCreditsPath = "/espace/tasmio/offres-cv";

export const espacePath = (suffix: string) => `/espace/${suffix}`;

/** Whether a path is the given one or lies below it. */
export const isPathUnder = (path: string, parent: string) => path === parent || path.startsWith(`${parent}/`);

/** The part of an address after its origin. */
export const pathOf = ({ pathname, search, hash }: URL) => pathname + search + hash;

/** Who serves a path: the platform's host, the host of a workspace, both, or neither. */
export type AppPathClass =
  | "sharedSafe"
  | "workspacePwaOnly"
  | "publicDedicatedHostname"
  | "internalOnly"
  | "tenantCanonicalShared"
  | "globalCanonicalOnly"
  | "tenantOnly";

const isAbsolutePath = (path: string) => path.startsWith("/") && !path.startsWith("//");

const requireAbsolutePath = (path: string, message: string) => {
  if (!isAbsolutePath(path)) throw new Error(message);
};

const modulePaths = moduleKeys.map((key) => `/${key}`);

export const classifyAppPath = (path: string): AppPathClass => {
  requireAbsolutePath(path, "Le chemin applicatif est invalide.");
  const isOneOf = (...paths: string[]) => paths.includes(path);
  const startsWith = (...prefixes: string[]) => prefixes.some((prefix) => path.startsWith(prefix));
  const isUnder = (...parents: string[]) => parents.some((parent) => isPathUnder(path, parent));

  if (startsWith("/_next/", "/images/", "/catalogue/tasmio/", "/catalogue/modules/")) return "sharedSafe";
  if (isOneOf("/favicon.ico", "/robots.txt")) return "sharedSafe";
  if (isOneOf("/manifest.webmanifest") || startsWith("/workspace-pwa/")) return "workspacePwaOnly";
  if (startsWith("/p/", "/api/wifi-public/")) return "publicDedicatedHostname";
  if (isUnder("/api")) return "internalOnly";
  if (isOneOf("/", "/connexion", "/changement-mdp", "/premiere-connexion", "/espace")) return "tenantCanonicalShared";
  if (isUnder("/inscriptions") || isPublicCvPath(path)) return "tenantCanonicalShared";
  if (isUnder("/espace/service-client")) return "globalCanonicalOnly";
  if (isUnder("/espace", ...modulePaths)) return "tenantOnly";
  return "globalCanonicalOnly";
};

/** Rewrites a legacy path to its current form. */
export const canonicalizeAppPath = (path: string) => {
  requireAbsolutePath(path, "Le chemin applicatif est invalide.");
  if (isPathUnder(path, "/comptes/applications")) return "/comptes/espaces";
  if (isPathUnder(path, "/espace/service-client")) return path.slice("/espace".length);
  const isModulePath = modulePaths.some((modulePath) => modulePath !== "/wifi" && isPathUnder(path, modulePath));
  return isModulePath ? `/espace${path}` : path;
};

/** A dummy origin: a link that resolves to another one leaves the application. */
const placeholderOrigin = "https://application.invalid";

export const normalizeInternalLink = (link: string) => {
  requireAbsolutePath(link, "Le lien applicatif doit être un chemin interne.");
  const target = new URL(link, placeholderOrigin);
  if (target.origin !== placeholderOrigin) throw new Error("Le lien applicatif doit rester interne à Brevantil.");
  target.pathname = canonicalizeAppPath(target.pathname);
  return pathOf(target);
};

/** Whether a path that came from outside, as in `?redirect=`, can only lead to a page of the application. */
export const isSafeInternalPath = (path: string) => {
  if (!isAbsolutePath(path)) return false;
  try {
    const decoded = decodeURIComponent(path);
    const hasForbiddenCharacter = [...path, ...decoded].some((char) => char < " " || char === "\x7F" || char === "\\");
    const { origin, pathname } = new URL(path, placeholderOrigin);
    return !hasForbiddenCharacter && origin === placeholderOrigin && [decoded, pathname].every(isAbsolutePath);
  } catch {
    return false;
  }
};

const publicCvCatalogPath = /^\/espace\/tasmio(\/models(\/[^/]+\/apercu)?)?$/;
const publicCvPaths = [
  publicCvCatalogPath,
  /^\/espace\/tasmio\/(documents|importation-cv)$/,
  /^\/espace\/tasmio\/assistant-cv\/[^/]+$/,
  /^\/espace\/tasmio\/assistant-document\/(lettre|demande)\/[^/]+$/,
  /^\/espace\/tasmio\/apercu\/cv\/local-[^/]*$/,
  /^\/espace\/tasmio\/apercu\/(lettre|demande)\/local-document-[^/]*$/,
];

const cvPathWithoutTrailingSlash = (path: string) => {
  requireAbsolutePath(path, "Le chemin TASMIO public est invalide.");
  return path.length > 1 && path.endsWith("/") ? path.slice(0, -1) : path;
};

/** The pages that show the CV models to anybody. */
export const isPublicCvCatalogPath = (path: string) => publicCvCatalogPath.test(cvPathWithoutTrailingSlash(path));

/** The CV pages that a visitor uses without signing in, with drafts kept on the device. */
export const isPublicCvPath = (path: string) => {
  const cvPath = cvPathWithoutTrailingSlash(path);
  return publicCvPaths.some((pattern) => pattern.test(cvPath));
};
