/*
 * Checks which pattern wins for an address, first in the application's table, then in the one that
 * a module brings along.
 */
import { matchRoutes } from "react-router";
import { expect, test } from "vitest";
import { routes } from "./routes";

// A fixed segment beats a parameter, and a parameter beats `*`, whatever their order in the list:
// "creation" isn't taken for an id.
test.each([
  ["/comptes/espaces/creation", "/comptes/espaces/creation"],
  ["/comptes/espaces/12", "/comptes/espaces/:id"],
  ["/invitations/acceptation", "/invitations/acceptation"],
  ["/comptes/messages", "/comptes/messages/*"],
  ["/espace", "/espace"],
  ["/espace/inconnu", "/espace/*"],
  ["/comptes", undefined],
  ["/p/abc", undefined],
])("%s opens the page of %s", (path, pattern) => {
  expect(matchRoutes(routes, path)?.[0]?.route.path).toBe(pattern);
});

test.each([
  ["/espace/crm", "/espace/crm"],
  ["/espace/crm/details", "/espace/crm/details"],
  ["/espace/crm/42/autre", "/espace/*"],
  ["/espace/wifi/sites/7/devices/new", "/espace/wifi/sites/:siteId/devices/new"],
])("%s opens the page of %s in its module’s own table", async (path, pattern) => {
  const module = await matchRoutes(routes, path)?.[0]?.route.page();
  expect(matchRoutes(module?.routes ?? [], path)?.[0]?.route.path).toBe(pattern);
});
