/*
 * Runs espaceNavItems on hand-made rights and checks which links come out, in which order, and
 * what query the products link carries. The rights are two lookups in plain arrays, so a row of
 * the tables states all that a member holds.
 */
import { expect, test } from "vitest";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { espaceNavItems } from "./espaceNavItems";

// A row holds the title, the open modules, the permissions and the expected keys. The keys are
// joined with spaces, so a changed order fails as surely as a missing page.
test.each<[string, ModuleKey[], EspacePermissionKey[], string]>([
  ["nothing more", [], [], "profil"],
  ["only the transfer of the workspace", [], ["espace.ownership.transfer"], "profil membres"],
  ["only the credits", [], ["espace.credits.read"], "profil facturation-credits"],
  ["a module that works with products", ["ventes"], ["ventes.read"], "profil produits"],
  ["that module, closed", [], ["crm.read"], "profil"],
  [
    "everything",
    ["crm"],
    ["espace.profile.read", "espace.members.read", "espace.billing.read", "espace.audit.read", "crm.read"],
    "profil lieux membres facturation-credits audit produits",
  ],
])("a member who may read %s finds their pages", (_, modules, permissions, keys) => {
  const items = espaceNavItems({
    hasModule: (code) => modules.includes(code),
    hasEspacePermission: (key) => permissions.includes(key),
  });
  expect(items.map(({ key }) => key).join(" ")).toBe(keys);
});

// In the first row comptabilite comes first but can't be created in, so facturation is named. In
// the last, facturation can be created in but not read, so it doesn't count.
test.each<[EspacePermissionKey[], string | undefined]>([
  [["comptabilite.read", "facturation.read", "facturation.create"], "?module=facturation"],
  [["comptabilite.read", "comptabilite.create", "facturation.read", "facturation.create"], undefined],
  [["comptabilite.read", "facturation.create"], undefined],
])("with %j the products open where some can be created", (permissions, query) => {
  const products = espaceNavItems({
    hasModule: () => true,
    // The products link is taken by its place, so it has to stay the last item.
    hasEspacePermission: (key) => permissions.includes(key),
  }).at(-1);
  expect(products).toMatchObject({ key: "produits", query });
});
