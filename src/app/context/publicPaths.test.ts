/*
 * Checks isPublicPagePath, near misses included: "/emplois-et-stages" is neither "/emplois" nor
 * under "/emplois/", and "/modules/crm/details/features" doesn't end with "/details".
 */
import { expect, test } from "vitest";
import { isPublicPagePath } from "./publicPaths";

test.each([
  ["/", true],
  ["/connexion", true],
  ["/inscriptions/resume", true],
  ["/emplois/12", true],
  ["/modules/crm/details", true],
  ["/modules/crm/details/features", false],
  ["/emplois-et-stages", false],
  ["/comptes/espaces", false],
])("the page %s shows before the session is known: %s", (path, isPublic) => {
  expect(isPublicPagePath(path)).toBe(isPublic);
});
