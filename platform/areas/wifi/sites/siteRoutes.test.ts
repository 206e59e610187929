/*
 * Checks through the API that a site borrows its address from a place of the workspace and that
 * its counts are computed from its routers, sessions and alerts. Each test starts its own platform
 * with the demo data.
 */
import { demo } from "@platform/core/demo";
import { now } from "@platform/core/time";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { wifiApi } from "@/modules/wifi/wifiApi";
import { lieuRecords } from "../../workspace/lieux";
import { recordPresence } from "../live/presence";
import { wifiDemo } from "./sites.demo";

/**
 * The spaces around the name and the empty description are there on purpose: the site must come
 * back with "Kiosque" and null.
 */
const kiosk = { name: " Kiosque ", description: "", status: "active", metadata: {}, lieuId: demo.salle } as const;

test("a site takes its address from an active place of the workspace, and may stay at one that is archived", async () => {
  const { become, own } = await startTestPlatform();
  become("hanta", demo.cafe);
  await wifiApi.createSite(kiosk, crypto.randomUUID());
  const { siteId, ...site } = (await wifiApi.sites()).at(-1) ?? expect.fail("No site");
  expect(site).toMatchObject({ name: "Kiosque", description: null, city: "Antananarivo", deviceCount: 0 });

  const wrongPlace = { fieldErrors: { lieuId: ["Choisissez un lieu actif de votre espace."] } };
  await expect(wifiApi.updateSite(siteId, { ...kiosk, lieuId: demo.boutique })).rejects.toMatchObject(wrongPlace);
  // Once the place is archived, a new site there is refused, but the existing one can still be
  // changed, as the change below names no place.
  own(demo.cafe)(lieuRecords).change(demo.salle, { archiveLe: now() });
  await expect(wifiApi.createSite(kiosk, crypto.randomUUID())).rejects.toMatchObject(wrongPlace);
  await wifiApi.updateSite(siteId, { name: "Kiosque", description: null, status: "inactive" });
  expect(await wifiApi.site(siteId)).toMatchObject({ status: "inactive", lieuId: demo.salle });
});

test("a site’s counts follow its routers, which no other site’s path reaches", async () => {
  const { become, own } = await startTestPlatform();
  const { sites, routers } = wifiDemo;
  become("tiana", demo.cafe);
  expect(await wifiApi.site(sites.cafe)).toMatchObject({ onlineDeviceCount: 2, activeSessionCount: 5 });
  const { openAlertCount } = await wifiApi.site(sites.cafe);

  // One router going offline moves three counts at once: routers online from 2 to 1, sessions from
  // 5 to 2, and one more open alert.
  recordPresence(own(demo.cafe), routers.salle, "offline");
  expect(await wifiApi.site(sites.cafe)).toMatchObject({
    deviceCount: 2,
    onlineDeviceCount: 1,
    activeSessionCount: 2,
    openAlertCount: openAlertCount + 1,
  });
  // The router exists in the same workspace, but on the other site.
  await expect(wifiApi.device(sites.coworking, routers.salle)).rejects.toThrow("Ce routeur n’existe pas sur ce site.");
});
