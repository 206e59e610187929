/*
 * Checks through the client API that a computer can be read only from its own workspace and that
 * the configuration status follows the existence of a computer. Each test starts its own platform,
 * and `become` picks the member in whose name the following calls are made, so it has to come
 * before them.
 */
import { demo } from "@platform/core/demo";
import { moduleActivations } from "@platform/core/modules";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { catalogueApi, libraryApi } from "@/modules/mediatheques/mediathequesApi";
import { computers } from "./computers";

/** The grocery gets a media library too, without a computer. */
const start = async () => {
  const platform = await startTestPlatform();
  platform.own()(moduleActivations).add({ codeModule: "mediatheques", active: true });
  return platform;
};

test("a computer is read by its own workspace only, whatever the case of its id", async () => {
  const { own, become } = await start();
  const { deviceId, label } = own(demo.cafe)(computers).require(1);
  become("tiana", demo.cafe);
  const device = await catalogueApi.device(deviceId.toUpperCase());
  expect(device).toMatchObject({ label, latest: { state: "idle" }, lastScan: { matched: expect.any(Number) } });
  // `history` and `lastScan` come from the same list of scans, so their last entries must agree.
  expect(device.history.at(-1)).toMatchObject({ matched: device.lastScan?.matched });

  // From the other workspace the id, though real, must be refused like an unknown one, and the
  // transfers must list neither computer nor operation.
  become("hanta");
  await expect(catalogueApi.device(deviceId)).rejects.toThrow("n’existe pas");
  await expect(catalogueApi.refreshTargets(deviceId)).rejects.toThrow("n’existe pas");
  expect(await catalogueApi.transfers()).toEqual({ computers: [], operations: [] });
});

test("a workspace has associated software from its first computer on", async () => {
  const { own, become } = await start();
  become("hanta");
  expect(await libraryApi.configurationStatus()).toEqual({ hasAssociatedSoftware: false });
  const deviceId = "0f4b7c52-2f0e-4a83-b7b6-5f1f0f4c9a01";
  own()(computers).add({ deviceId, label: "Caisse", connected: true, inventory: [] });
  expect(await libraryApi.configurationStatus()).toEqual({ hasAssociatedSoftware: true });
});
