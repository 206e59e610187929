/*
 * Checks through the client API that a site's session history is paged and sorted.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { wifiApi } from "@/modules/wifi/wifiApi";
import { wifiSessions } from "../collections";
import { wifiDemo } from "../sites/sites.demo";

test("a site’s history comes latest first, and a full last page has no next one", async () => {
  const { become, own } = await startTestPlatform();
  const { cafe, coworking } = wifiDemo.sites;
  // Gives the coworking site four sessions with known ids, which two pages of two hold exactly.
  // The second page ends at 4 of 4, so hasNext is false even though the page is full.
  for (const sessionId of [1, 2, 3, 4]) own(demo.cafe)(wifiSessions).change(sessionId, { siteId: coworking });
  become("tiana", demo.cafe);

  expect(await wifiApi.sessions(coworking, 1, 2)).toMatchObject({
    items: [{ sessionId: 4 }, { sessionId: 3 }],
    hasNext: true,
  });
  expect(await wifiApi.sessions(coworking, 2, 2)).toMatchObject({
    items: [{ sessionId: 2 }, { sessionId: 1 }],
    hasNext: false,
  });
  expect((await wifiApi.sessions(cafe, 1, 25)).items[0]?.status).toBe("active");
});
