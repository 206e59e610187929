/*
 * Sorts host names relative to the configured platform domain, and builds addresses on the hosts
 * of workspaces. Everything starts from the validated NEXT_PUBLIC_DOMAIN: a name is compared with
 * that domain, then with its reserved sub-domains, and last with the domain that holds the
 * workspaces. Building an address goes the other way, and first checks the workspace's name and
 * the path. A tenantCandidate has a well-formed name only; nothing here looks up whether the
 * workspace exists.
 */
import { infrastructureSubdomains, isTenantLabel } from "../../records/tenantLabel";
import { classifyAppPath, isSafeInternalPath } from "../appPaths";

/** The platform's own address, checked each time: a wrong setting would send people to another site. */
export const canonicalOrigin = () => {
  const origin = new URL(import.meta.env.NEXT_PUBLIC_DOMAIN);
  if (!["http:", "https:"].includes(origin.protocol)) {
    throw new Error("NEXT_PUBLIC_DOMAIN doit utiliser HTTP ou HTTPS.");
  }
  // A bare origin parses with the path /, so that one is accepted.
  if (origin.username || origin.password || origin.pathname !== "/" || origin.search || origin.hash) {
    throw new Error("NEXT_PUBLIC_DOMAIN doit contenir uniquement le protocole et le domaine.");
  }
  // Addresses built from this origin use HTTPS even when the setting says http.
  origin.protocol = "https:";
  return origin;
};

/**
 * Computed once on import, so a wrong setting already throws when this module is loaded.
 */
export const platformDomain = canonicalOrigin().hostname;

export type HostnameClass =
  | { kind: "canonical" | "canonicalAlias" | "unknown"; hostname: string }
  | { kind: "publicDedicated" | "infrastructure"; hostname: string; subdomain: string }
  | { kind: "tenantCandidate"; hostname: string; tenantSubdomain: string };

const developmentPrefix = "front-dev.";

/** The domain below which workspaces have their hosts. */
const tenantBaseDomain = (canonicalHostname: string) => {
  // On a development front the workspaces are siblings of the platform's host, not children:
  // front-dev.brevantil.test gives brevantil.test.
  if (!canonicalHostname.startsWith(developmentPrefix)) return canonicalHostname;
  const base = canonicalHostname.slice(developmentPrefix.length);
  if (!base || base.includes("..")) throw new Error("Le domaine distant de développement est invalide.");
  return base;
};

/**
 * Expects a name without its port, as in URL.hostname; the colon check also excludes IPv6
 * addresses.
 */
const isPlainHostname = (hostname: string) =>
  hostname !== "" &&
  hostname === hostname.trim() &&
  hostname.length <= 253 &&
  !hostname.endsWith(".") &&
  !hostname.includes(":");

/** The sub-domain part of a host name, or null for a host outside the domain. */
const labelBefore = (hostname: string, domain: string) =>
  hostname.endsWith(`.${domain}`) ? hostname.slice(0, -domain.length - 1) : null;

export const classifyHostname = (givenHostname: string, canonical = canonicalOrigin()): HostnameClass => {
  if (!isPlainHostname(givenHostname)) return { kind: "unknown", hostname: givenHostname };
  const hostname = givenHostname.toLowerCase();
  const domain = canonical.hostname.toLowerCase();
  if (hostname === domain) return { kind: "canonical", hostname };

  const subdomain = labelBefore(hostname, domain);
  if (subdomain === "www") return { kind: "canonicalAlias", hostname };
  if (subdomain === "wifi") return { kind: "publicDedicated", hostname, subdomain };
  // Reserved names are settled before the workspace check, so they keep their own kind.
  if (subdomain && infrastructureSubdomains.includes(subdomain)) return { kind: "infrastructure", hostname, subdomain };

  // Uses the workspaces' domain, which differs from the one above on a development front. A name
  // with several labels, such as hanta.epicerie, is left for isTenantLabel to refuse.
  const tenantSubdomain = labelBefore(hostname, tenantBaseDomain(domain));
  return tenantSubdomain && isTenantLabel(tenantSubdomain)
    ? { kind: "tenantCandidate", hostname, tenantSubdomain }
    : { kind: "unknown", hostname };
};

/** The workspace that a host belongs to, or null on the platform's own hosts. */
export const tenantSubdomainOf = (hostname: string) => {
  const host = classifyHostname(hostname);
  if (host.kind === "unknown") throw new Error(`Le domaine ${hostname} n’est pas un domaine applicatif autorisé.`);
  return host.kind === "tenantCandidate" ? host.tenantSubdomain : null;
};

/** The address of a page on a workspace's own host. */
export const tenantUrl = (subdomain: string, path: string) => {
  if (!isTenantLabel(subdomain)) throw new Error(`Le sous-domaine ${subdomain} est invalide.`);
  if (!isSafeInternalPath(path)) throw new Error("Le chemin applicatif du module est invalide.");
  const url = new URL(path, canonicalOrigin());
  // Classifies the resolved pathname, so dot segments are already gone and the query and fragment
  // don't disturb the match.
  if (!["tenantOnly", "tenantCanonicalShared"].includes(classifyAppPath(url.pathname))) {
    throw new Error("Le chemin demandé n’appartient pas à un espace.");
  }
  // Only the host changes; path, query and fragment stay.
  url.hostname = `${subdomain}.${tenantBaseDomain(url.hostname)}`;
  return url.href;
};
