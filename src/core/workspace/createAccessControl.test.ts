/*
 * Checks which links and menu entries are open to a signed-in person, a visitor and a system
 * administrator without a workspace. The cases run against the real `accessRules`, with only the
 * person and the rights made up, so a change to that table can change the results here.
 */
import { hanta } from "@tests/helpers/components/testPerson";
import { describe, expect, test } from "vitest";
import type { EspacePermissionKey } from "../records/espacePermissionKeys";
import type { ModuleKey } from "../records/moduleKeys";
import { createAccessControl } from "./createAccessControl";

const administrator = { ...hanta, systemRoles: ["systemAdmin" as const] };

/**
 * One list serves both kinds of right: "wifi" answers for the module and "wifi.read" for the
 * permission. With no arguments the person has a workspace but no right in it, which differs from
 * passing null.
 */
const rights = (...granted: (EspacePermissionKey | ModuleKey)[]) => ({
  hasModule: (codeModule: ModuleKey) => granted.includes(codeModule),
  hasEspacePermission: (permissionKey: EspacePermissionKey) => granted.includes(permissionKey),
});

describe("a signed-in person with just these rights may open", () => {
  // Several rows come in pairs that differ in one point. "comptabilite.read" opens the journals
  // but not their settings, and without the module it opens neither. "/espace/rhx" and
  // "nouvelle-annonce" show that a prefix matches whole path segments, so they escape the rules
  // for "rh" and "nouvelle".
  test.each<[string, (EspacePermissionKey | ModuleKey)[], boolean]>([
    ["/espace/comptabilite/settings/journaux", ["comptabilite", "comptabilite.read"], false],
    ["/espace/comptabilite/settings/journaux", ["comptabilite", "comptabilite.settings.manage"], true],
    ["/espace/comptabilite/journaux", ["comptabilite", "comptabilite.read"], true],
    ["/espace/comptabilite/journaux", ["comptabilite.read"], false],
    ["/espace/rh/offres/nouvelle", ["rh", "rh.recruitment.read"], false],
    ["/espace/wifi/sites/12/portal/editor", ["wifi", "wifi.read"], false],
    ["/espace/wifi/sites/12/vouchers", ["wifi", "wifi.read"], true],
    ["/espace/rh/offres/nouvelle-annonce", ["rh", "rh.recruitment.read"], true],
    ["/espace/rhx", [], true],
    ["/espace/mediatheques", [], false],
    ["/espace/mediatheques/catalogue-prive/abc", [], true],
    ["/espace/wifi?site=3#top", ["wifi", "wifi.read"], true],
    ["/comptes/dashboard/ia_tasmio", [], false],
    ["/comptes/profil", [], true],
  ])("%s with %j: %s", (href, granted, isAllowed) =>
    expect(createAccessControl(hanta, rights(...granted)).canAccessHref(href)).toBe(isAllowed),
  );
});

test.each([
  ["/", true],
  ["/inscriptions", true],
  ["/espace/tasmio/models", true],
  ["/espace/parametres", false],
  ["/notifications", false],
])("a visitor may open %s: %s", (href, isAllowed) =>
  expect(createAccessControl(null, rights()).canAccessHref(href)).toBe(isAllowed),
);

// A malformed link throws instead of giving false, so a programming error can't pass for a
// refusal.
test.each(["", "espace/wifi"])("the link “%s” is a fault of whoever asks", (href) =>
  expect(() => createAccessControl(null, rights()).canAccessHref(href)).toThrow("Le href du contrôle d’accès"),
);

test("a menu keeps the entries that are shown, whose page opens, and whose own requirements are met", () => {
  // Asks for nothing itself, so each entry below differs from it in the one point that should
  // remove it.
  const tab = { href: "/comptes/profil", hidden: false, systemRole: null, espacePermission: null, moduleAccess: null };
  const tabs = [
    { ...tab, key: "open" },
    { ...tab, key: "hidden", hidden: true },
    { ...tab, key: "page refused", href: "/espace/crm" },
    { ...tab, key: "role missing", systemRole: "systemAdmin" as const },
  ];
  expect(
    createAccessControl(hanta, rights())
      .filterTabs(tabs)
      .map(({ key }) => key),
  ).toEqual(["open"]);
});

test("outside any workspace the system's own pages open by role, and nothing that asks for a workspace", () => {
  // The null stands for no workspace at all: the role is enough for the dashboard, while rules
  // that ask for a module or permission fail even for an administrator.
  const { canAccessHref } = createAccessControl(administrator, null);
  expect(["/comptes/dashboard/ia_tasmio", "/espace/crm", "/espace/tasmio"].map(canAccessHref)).toEqual([
    true,
    false,
    false,
  ]);
});
