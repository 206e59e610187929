/*
 * Checks how host names are sorted into kinds, and how workspace addresses are built from the
 * configured domain. Some tests replace NEXT_PUBLIC_DOMAIN, which works because the tested
 * functions read it at each call; the stubs are removed after each test.
 */
import { afterEach, expect, test, vi } from "vitest";
import { canonicalOrigin, classifyHostname, tenantSubdomainOf, tenantUrl } from "./tenantDomain";

afterEach(() => vi.unstubAllEnvs());

// Letter case is ignored, but a final dot or a port makes a host unknown. The last two rows show
// that the domain must come at the end, right after a dot.
test.each([
  ["brevantil.test", "canonical"],
  ["WWW.Brevantil.test", "canonicalAlias"],
  ["www.brevantil.test.", "unknown"],
  ["brevantil.test:443", "unknown"],
  ["wifi.brevantil.test", "publicDedicated"],
  ["api.brevantil.test", "infrastructure"],
  ["epicerie-hanta.brevantil.test", "tenantCandidate"],
  ["dev-hanta.brevantil.test", "unknown"],
  ["xn--hanta.brevantil.test", "unknown"],
  ["-hanta.brevantil.test", "unknown"],
  ["hanta.epicerie.brevantil.test", "unknown"],
  ["brevantil.test.evil.example", "unknown"],
  ["evilbrevantil.test", "unknown"],
])("the host %s is %s", (hostname, kind) => expect(classifyHostname(hostname).kind).toBe(kind));

// With front-dev.brevantil.test as the platform's host, workspaces lie below brevantil.test. There
// api is not below the platform's host, so it isn't infrastructure, and it is no valid workspace
// name either.
test("a development front has its workspaces beside it", () => {
  const front = new URL("https://front-dev.brevantil.test");
  const kindOf = (hostname: string) => classifyHostname(hostname, front).kind;
  expect(kindOf("hanta.brevantil.test")).toBe("tenantCandidate");
  expect(kindOf("api.brevantil.test")).toBe("unknown");
  expect(kindOf("hanta.front-dev.brevantil.test")).toBe("unknown");

  vi.stubEnv("NEXT_PUBLIC_DOMAIN", front.origin);
  expect(tenantUrl("hanta", "/espace")).toBe("https://hanta.brevantil.test/espace");
});

test("only the platform's hosts have a workspace, or none", () => {
  expect(tenantSubdomainOf("hanta.brevantil.test")).toBe("hanta");
  // The www host is known but has no workspace, hence null; an unknown host throws instead.
  expect(tenantSubdomainOf("www.brevantil.test")).toBeNull();
  expect(() => tenantSubdomainOf("autre.example")).toThrow("Le domaine autre.example n’est pas un domaine");
});

test("a workspace's address keeps the query and the fragment, and refuses what the workspace doesn't serve", () => {
  expect(tenantUrl("hanta", "/espace/crm?page=2#liste")).toBe("https://hanta.brevantil.test/espace/crm?page=2#liste");
  expect(() => tenantUrl("api", "/espace")).toThrow("Le sous-domaine api est invalide.");
  expect(() => tenantUrl("hanta", "//evil.example")).toThrow("Le chemin applicatif du module est invalide.");
  expect(() => tenantUrl("hanta", "/comptes/profil")).toThrow("Le chemin demandé n’appartient pas à un espace.");
});

test.each([
  ["ftp://brevantil.test", "NEXT_PUBLIC_DOMAIN doit utiliser HTTP ou HTTPS."],
  ["https://brevantil.test/app", "NEXT_PUBLIC_DOMAIN doit contenir uniquement le protocole et le domaine."],
])("the setting %s is refused", (setting, message) => {
  vi.stubEnv("NEXT_PUBLIC_DOMAIN", setting);
  // Passed uncalled, so that expect makes the call and catches the error.
  expect(canonicalOrigin).toThrow(message);
});
