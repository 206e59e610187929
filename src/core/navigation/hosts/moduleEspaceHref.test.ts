/*
 * Checks that a module's address is built on its workspace's host and is refused when the path
 * leaves the module or no workspace is given.
 */
import { expect, test } from "vitest";
import { moduleEspaceHref, modulePathOf } from "./moduleEspaceHref";

test("a module opens on the host of its workspace, at its own address only", () => {
  expect(moduleEspaceHref({ codeModule: "crm", pathModule: "/crm" }, "epicerie-hanta")).toBe(
    "https://epicerie-hanta.brevantil.test/espace/crm",
  );
  expect(() => moduleEspaceHref({ codeModule: "wifi", pathModule: "/wifi/sites" }, "epicerie-hanta")).toThrow(
    "Le chemin /wifi/sites du module wifi sort de son espace autorisé.",
  );
  expect(() => moduleEspaceHref({ codeModule: "crm", pathModule: "/crm" }, null)).toThrow("exige une espace active");
});

// The second path starts inside the module, but its dots resolve to /comptes, which is outside.
test.each(["/comptes/profil", "/espace/crm/../../comptes", "https://ailleurs.test/espace/crm", "//ailleurs.test"])(
  "%s is no path of a module",
  (pathModule) => expect(modulePathOf({ codeModule: "crm", pathModule })).toBeNull(),
);
