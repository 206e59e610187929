/*
 * Feeds Chromium a generated video in place of its camera and checks that the barcode drawn in it
 * ends up in a form field. The clip is written to a temporary folder before the test, the launch
 * arguments name the same path, and the folder is removed afterwards.
 */
import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect } from "vitest";
import { drawCodeClip } from "./helpers/files/drawCodeClip";
import { test } from "./helpers/journey";
import { applicationUrl, phone } from "./helpers/testSettings";

const folder = mkdtempSync(join(tmpdir(), "brevantil-camera-"));
const clip = join(folder, "code.y4m");

beforeAll(() => writeFileSync(clip, drawCodeClip("4006381333931")));
afterAll(() => rmSync(folder, { recursive: true }));

test.override({
  chromium: {
    args: [
      "--use-fake-device-for-media-stream",
      "--use-fake-ui-for-media-stream",
      `--use-file-for-fake-video-capture=${clip}`,
    ],
  },
});

test("a code held in front of the camera fills the field", async ({ application }) => {
  const page = await application.openBrowser(phone);
  await page.goto(`${applicationUrl}/kit#Lecteur`);
  await page.getByRole("button", { name: "Scanner le numéro de série" }).click();
  // Gives the value of one moment, so it is polled until a video frame has been decoded.
  const serialNumber = () => page.getByRole("textbox", { name: "Numéro de série" }).inputValue();
  await expect.poll(serialNumber).toBe("4006381333931");
});
