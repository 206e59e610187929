/*
 * Checks that a site's id is read from the home page's query or from the path of a site's page,
 * and that anything but a positive whole number gives null.
 */
import { expect, test } from "vitest";
import { wifiSiteOf } from "./wifiSiteOf";

test.each([
  ["/espace/wifi?siteId=12", 12],
  ["/espace/wifi?siteId=abc", null],
  ["/espace/wifi?siteId=0", null],
  ["/espace/wifi", null],
  ["/espace/wifi/sites?siteId=12", null],
  ["/espace/wifi/sites/12", 12],
  ["/espace/wifi/sites/12/vouchers", 12],
  ["/espace/wifi/sites/12abc", null],
])("%s is about the site %s", (url, siteId) => {
  // `URL` needs a base to parse a relative address; only the path and the query are used.
  const { pathname, searchParams } = new URL(url, "https://brevantil.test");
  expect(wifiSiteOf(pathname, searchParams)).toBe(siteId);
});
