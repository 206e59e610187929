/*
 * Checks which navigations stay with the client router, which need a full page load, and which are
 * refused. Each case passes the current address explicitly, so no window is needed. The expected
 * hosts hold while NEXT_PUBLIC_DOMAIN names brevantil.test.
 */
import { afterEach, expect, test, vi } from "vitest";
import { invitationAcceptancePath, resolveApplicationNavigation } from "./applicationNavigation";

const canonical = "https://brevantil.test/";
const tenant = "https://demo.brevantil.test/espace";

afterEach(() => vi.unstubAllEnvs());

test.each([
  [canonical, "/espace/crm?page=2", "client", "/espace/crm?page=2"],
  [canonical, "https://demo.brevantil.test/crm#liste", "browser", "https://demo.brevantil.test/espace/crm#liste"],
  [tenant, "/comptes/profil", "browser", "https://brevantil.test/comptes/profil"],
  [tenant, "/connexion", "client", "/connexion"],
  ["http://127.0.0.1:4300/", "/espace/crm", "client", "/espace/crm"],
])("from %s, %s is a %s navigation to %s", (current, href, kind, target) =>
  expect(resolveApplicationNavigation(href, current)).toEqual({ kind, href: target }),
);

// /espace/service-client is refused because it is first rewritten to /service-client, which is on
// the administration's list.
test.each([
  ["/comptes/systeme/utilisateurs", "Les pages d’administration sont accessibles uniquement"],
  ["/espace/service-client", "Les pages d’administration sont accessibles uniquement"],
  ["https://autre.example/", "La navigation applicative doit rester interne à Brevantil."],
  ["https://api.brevantil.test/", "La navigation applicative doit rester interne à Brevantil."],
  ["mailto:hanta@brevantil.test", "La navigation applicative doit utiliser HTTP ou HTTPS."],
])("%s is refused", (href, message) => expect(() => resolveApplicationNavigation(href, canonical)).toThrow(message));

test("the administration's host sends every other page to the application's", () => {
  // A function, so that each call reads the setting as it is stubbed at that moment.
  const open = () => resolveApplicationNavigation("/comptes/profil", "https://admin.brevantil.test/");
  expect(open).toThrow("NEXT_PUBLIC_WEB_URL doit être défini.");
  vi.stubEnv("NEXT_PUBLIC_WEB_URL", "https://brevantil.test/accueil");
  expect(open).toThrow("NEXT_PUBLIC_WEB_URL doit être une origine canonique.");
  vi.stubEnv("NEXT_PUBLIC_WEB_URL", "https://brevantil.test");
  expect(open()).toEqual({ kind: "browser", href: "https://brevantil.test/comptes/profil" });
});

test("an invitation is accepted for a real workspace", () => {
  expect(invitationAcceptancePath(12)).toBe("/invitations/acceptation?espaceId=12");
  expect(() => invitationAcceptancePath(1.5)).toThrow("espaceId doit être un entier positif.");
});
