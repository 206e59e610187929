import { beforeAll, expect, test } from "vitest";
import { pageHeaderBackHref } from "@/ui/page/header/pageHeaderBackHref";
import { setRouteManifest } from "@/ui/page/header/routeManifest";
import { routes } from "./routes";

beforeAll(() => setRouteManifest(routes.map(({ path }) => path)));

test.each([
  ["/espace/wifi/sites/12/devices/new", "/espace/wifi/sites/12/devices"],
  ["/espace/crm/12/", "/espace/crm"],
  // The addresses between these and their parents have no page.
  ["/espace/facturation/factures/12", "/espace/facturation"],
  ["/espace/tasmio/apercu/cv/12", "/espace/tasmio"],
  ["/espace/wifi", null],
  ["/comptes/profil/verifications", null],
])("inside a module, %s leads back to %s", (path, parent) => {
  expect(pageHeaderBackHref(path, true)).toBe(parent);
  expect(pageHeaderBackHref(path, false)).toBeNull();
});
