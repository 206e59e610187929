import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { applicationUrl, phone, startApplication } from "./helpers/application";
import { drawCodeClip } from "./helpers/drawCodeClip";

const folder = mkdtempSync(join(tmpdir(), "brevantil-camera-"));
const clip = join(folder, "code.y4m");
let application: Awaited<ReturnType<typeof startApplication>>;

beforeAll(async () => {
  writeFileSync(clip, drawCodeClip("4006381333931"));
  application = await startApplication({}, [
    "--use-fake-device-for-media-stream",
    "--use-fake-ui-for-media-stream",
    `--use-file-for-fake-video-capture=${clip}`,
  ]);
});
afterAll(async () => {
  await application.close();
  rmSync(folder, { recursive: true });
});

test("a code held in front of the camera fills the field", async () => {
  const page = await application.openBrowser(phone);
  await page.goto(`${applicationUrl}/kit#Lecteur`);
  await page.getByRole("button", { name: "Scanner", exact: true }).first().click();
  const serialNumber = () => page.getByLabel("Numéro de série").inputValue();
  await expect.poll(serialNumber, { timeout: 30_000 }).toBe("4006381333931");
});
