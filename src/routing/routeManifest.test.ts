/*
 * Checks where the back link of a page's header leads, against the application's real routes and
 * those of its modules.
 */
import { beforeAll, expect, test } from "vitest";
import { addToRouteManifest, pageHeaderBackHref } from "@/ui/page/header/routeManifest";
import { createModuleRoutes } from "@/workspace/modules/createModuleRoutes";
import { moduleRegistry } from "@/workspace/modules/moduleRegistry";
import { routes } from "./routes";

beforeAll(async () => {
  addToRouteManifest(routes.map(({ path }) => path));
  for (const module of moduleRegistry) createModuleRoutes(module, (await module.pages()).default);
});

test.each([
  ["/espace/wifi/sites/12/devices/new", "/espace/wifi/sites/12/devices"],
  ["/espace/crm/12/", "/espace/crm"],
  // The addresses between these and their parents have no page.
  ["/espace/facturation/factures/12", "/espace/facturation"],
  ["/espace/tasmio/apercu/cv/12", "/espace/tasmio"],
  ["/espace/wifi", null],
  ["/comptes/profil/verifications", null],
])("inside a module, %s leads back to %s", (path, parent) => {
  // The same path has to give null once the second argument is false, even where it has a parent.
  expect(pageHeaderBackHref(path, true)).toBe(parent);
  expect(pageHeaderBackHref(path, false)).toBeNull();
});
