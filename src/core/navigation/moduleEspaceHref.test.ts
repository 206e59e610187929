/*
 * Checks the address built for a module on a workspace's host, and its two refusals: a path
 * outside the module's own, and no workspace.
 */
import { expect, test } from "vitest";
import { moduleEspaceHref } from "./moduleEspaceHref";

test("a module opens on the host of its workspace, at its own address only", () => {
  expect(moduleEspaceHref({ codeModule: "crm", pathModule: "/crm" }, "epicerie-hanta")).toBe(
    "https://epicerie-hanta.brevantil.test/espace/crm",
  );
  expect(() => moduleEspaceHref({ codeModule: "wifi", pathModule: "/wifi/sites" }, "epicerie-hanta")).toThrow(
    "Le chemin /wifi/sites du module wifi sort de son espace autorisé.",
  );
  // A string given to `toThrow` only has to be a part of the message.
  expect(() => moduleEspaceHref({ codeModule: "crm", pathModule: "/crm" }, null)).toThrow("exige une espace active");
});
