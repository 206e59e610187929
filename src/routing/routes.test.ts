import { matchRoutes } from "react-router";
import { expect, test } from "vitest";
import { routes } from "./routes";

test.each([
  ["/comptes/espaces/creation", "/comptes/espaces/creation"],
  ["/comptes/espaces/12", "/comptes/espaces/:id"],
  ["/invitations/acceptation", "/invitations/acceptation"],
  ["/comptes/messages", "/comptes/messages/*"],
  ["/espace", "/espace"],
  ["/espace/inconnu", "/espace/*"],
  ["/espace/crm/42/autre", "/espace/*"],
  ["/espace/wifi/sites/7/devices/new", "/espace/wifi/sites/:siteId/devices/new"],
  ["/comptes", undefined],
  ["/p/abc", undefined],
])("%s opens the page of %s", (path, pattern) => {
  expect(matchRoutes(routes, path)?.[0]?.route.path).toBe(pattern);
});
