/*
 * Saves a portal through the API, then tries to replace its design with an incomplete one.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { wifiApi } from "@/modules/wifi/wifiApi";
import { wifiDemo } from "../sites/sites.demo";
import { modernTemplate } from "./modernTemplate";

test("a portal comes back as it was saved, and a broken design doesn’t replace a whole one", async () => {
  const { become } = await startTestPlatform();
  const { coworking } = wifiDemo.sites;
  become("hanta", demo.cafe);
  // The extra note shows that metadata beside the design is kept too.
  const saved = { ...(await wifiApi.portal(coworking)), metadata: { ...modernTemplate.metadata, note: "À relire" } };

  await wifiApi.updatePortal(coworking, saved);
  // A version alone, without engine, project or pages, is refused.
  await expect(
    wifiApi.updatePortal(coworking, { ...saved, metadata: { portalDesign: { version: 1 } } }),
  ).rejects.toThrow("Le design du portail est incomplet.");
  // Read again after the refusal, to show that nothing of it was stored.
  expect(await wifiApi.portal(coworking)).toEqual(saved);
});
