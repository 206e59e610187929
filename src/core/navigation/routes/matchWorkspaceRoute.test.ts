/*
 * Runs paths through one table of overlapping patterns and checks which pattern wins and which
 * params come out. The catch-all stands first in the table, so a right answer can't come from the
 * order of the list.
 */
import { expect, test } from "vitest";
import { matchWorkspaceRoute } from "./matchWorkspaceRoute";

const patterns = [
  "/espace/[...unavailablePath]",
  "/espace/crm/[id]",
  "/espace/crm/[id]/modifier",
  "/espace/crm/nouveau",
  "/espace/wifi/sites",
  "/espace/wifi/sites/[siteId]/devices/[deviceId]",
  "/espace/wifi/sites/[siteId]/devices/new",
  "/comptes/messages/[[...segments]]",
];

// `/espace/crm/nouveau` fits three patterns, ranked `aaa`, `aab` and `ac`: the lowest string wins.
// Paths are split before they are decoded, so the slash of `a%2Fb` stays inside one segment.
test.each([
  ["/espace/crm/nouveau", "/espace/crm/nouveau", {}],
  ["/espace/crm/12", "/espace/crm/[id]", { id: "12" }],
  ["/espace/crm/caf%C3%A9/modifier/", "/espace/crm/[id]/modifier", { id: "café" }],
  ["/espace/wifi/sites/", "/espace/wifi/sites", {}],
  ["/espace/wifi/sites/3/devices/new", "/espace/wifi/sites/[siteId]/devices/new", { siteId: "3" }],
  ["/espace/membres/a%2Fb", "/espace/[...unavailablePath]", { unavailablePath: ["membres", "a/b"] }],
  ["/comptes/messages", "/comptes/messages/[[...segments]]", {}],
  ["/comptes/messages/personal/15", "/comptes/messages/[[...segments]]", { segments: ["personal", "15"] }],
])("%s opens %s", (path, pattern, params) => expect(matchWorkspaceRoute(path, patterns)).toEqual({ pattern, params }));

// `[...unavailablePath]` needs at least one segment, and `%ZZ` can't be decoded.
test.each(["/espace", "/espace/crm/%ZZ", "/connexion", "/"])("%s opens nothing", (path) =>
  expect(matchWorkspaceRoute(path, patterns)).toBeNull(),
);

test("a path is absolute", () =>
  expect(() => matchWorkspaceRoute("espace/crm", patterns)).toThrow("Le chemin du panneau doit être absolu."));
