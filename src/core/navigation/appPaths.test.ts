/*
 * Pins down how paths are classified, rewritten to their current form, and accepted or refused as
 * internal. The tables work on bare strings, without a browser or a router. Many rows sit just
 * beside a boundary, so that loosening a prefix or a pattern makes one of them fail.
 */
import { expect, test } from "vitest";
import {
  canonicalizeAppPath,
  classifyAppPath,
  isPublicCvCatalogPath,
  isPublicCvPath,
  isSafeInternalPath,
  normalizeInternalLink,
} from "./appPaths";

// The order of the checks matters here: /espace/tasmio/models is also under /espace, and would be
// tenantOnly if the public CV pages were not tested first.
test.each([
  ["/_next/page.js", "sharedSafe"],
  ["/manifest.webmanifest", "workspacePwaOnly"],
  ["/api/wifi-public/portail", "publicDedicatedHostname"],
  ["/api/crm", "internalOnly"],
  ["/apidae", "globalCanonicalOnly"],
  ["/", "tenantCanonicalShared"],
  ["/espace", "tenantCanonicalShared"],
  ["/espace/tasmio/models", "tenantCanonicalShared"],
  ["/espace/crm", "tenantOnly"],
  ["/wifi/sites", "tenantOnly"],
  ["/espace/service-client", "globalCanonicalOnly"],
  ["/comptes/profil", "globalCanonicalOnly"],
])("the path %s is %s", (path, pathClass) => expect(classifyAppPath(path)).toBe(pathClass));

// /crmx stays as it is because a module path must match whole segments, and /wifi is the one
// module left outside /espace.
test.each([
  ["/crm/12", "/espace/crm/12"],
  ["/wifi/sites", "/wifi/sites"],
  ["/comptes/applications/9", "/comptes/espaces"],
  ["/espace/service-client/offres", "/service-client/offres"],
  ["/crmx", "/crmx"],
])("the path %s is now %s", (path, canonical) => expect(canonicalizeAppPath(path)).toBe(canonical));

test("a link inside the application keeps its query and fragment, and never leaves it", () => {
  expect(normalizeInternalLink("/ventes/4/edit?retour=1#total")).toBe("/espace/ventes/4/edit?retour=1#total");
  expect(() => normalizeInternalLink("https://evil.example")).toThrow("doit être un chemin interne");
  // The link starts with a single slash, so it passes the first check; the URL parser then reads
  // the backslash as a slash and finds another host.
  expect(() => normalizeInternalLink("/\\evil.example")).toThrow("doit rester interne à Brevantil");
});

// Some rows fail only after a transformation: /%2Fevil.example decodes to two leading slashes,
// /.//evil.example resolves to them, and /%ZZ can't be decoded at all.
test.each([
  ["/comptes/profil?onglet=photo#haut", true],
  ["/recherche?q=caf%C3%A9", true],
  ["comptes", false],
  ["//evil.example", false],
  ["/%2Fevil.example", false],
  ["/.//evil.example", false],
  ["/\\evil.example", false],
  ["/%5Cevil.example", false],
  ["/\tevil", false],
  ["/%0Aevil", false],
  ["/%7F", false],
  ["/%ZZ", false],
])("the path %j is safe: %s", (path, isSafe) => expect(isSafeInternalPath(path)).toBe(isSafe));

// A preview needs a local identifier: local-17 is enough for a CV, but a letter or a request needs
// local-document-17.
test.each([
  ["/espace/tasmio/", true, true],
  ["/espace/tasmio/models/classique/apercu", true, true],
  ["/espace/tasmio/importation-cv", true, false],
  ["/espace/tasmio/assistant-document/lettre/objet", true, false],
  ["/espace/tasmio/assistant-document/facture/objet", false, false],
  ["/espace/tasmio/apercu/cv/local-17", true, false],
  ["/espace/tasmio/apercu/cv/17", false, false],
  ["/espace/tasmio/apercu/demande/local-document-17", true, false],
  ["/espace/tasmio/apercu/demande/local-17", false, false],
  ["/espace/tasmio/documents", true, false],
])("anybody opens %s: %s, as part of the catalogue: %s", (path, isPublic, isCatalog) => {
  expect(isPublicCvPath(path)).toBe(isPublic);
  expect(isPublicCvCatalogPath(path)).toBe(isCatalog);
});
