/**
 * Photographs the first page of the long sample CV in every model, for the model pickers:
 * `npm start`, then `npx tsx scripts/takeCvModelPictures.ts [model…]`. It needs `pngquant` to compress the pictures.
 */

import { execFileSync, spawnSync } from "node:child_process";
import { mkdirSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import { type Browser, chromium } from "playwright";
import { getModelThumbnail } from "../src/documents/model/modelThumbnails";
import { cvRegistryModelIds } from "../src/documents/records/cvModelIds";
import { findChromium } from "./findChromium.mjs";
import { localSettings } from "./localSettings";

const address = `http://127.0.0.1:${localSettings.pagePort}`;
const deviceScaleFactor = 3;

const stop = (message: string) => {
  console.error(message);
  process.exit(1);
};

const photograph = async (browser: Browser, modelId: string) => {
  const { width, height } = getModelThumbnail(modelId);
  const viewport = { width: width / deviceScaleFactor, height: height / deviceScaleFactor };
  const page = await browser.newPage({ viewport, deviceScaleFactor, locale: "fr-FR" });
  await page.goto(`${address}/kit/documents?model=${modelId}&sample=long`);
  const preview = await page.waitForSelector('[data-document-layout-ready="true"], [data-document-layout-error]');
  const error = await preview.getAttribute("data-document-layout-error");
  if (error) throw new Error(`${modelId}: ${error}`);

  // A4 is not a whole number of pixels: the page is stretched by a thousandth, so that it leaves no edge.
  await page.locator('[data-document-visible-page="0"]').evaluate((sheet) => {
    const box = sheet.getBoundingClientRect();
    const scale = `${innerWidth / Math.floor(box.width)} ${innerHeight / Math.floor(box.height)}`;
    Object.assign(sheet.style, { position: "fixed", inset: "0", zIndex: "9999", transformOrigin: "0 0", scale });
  });
  const picture = await page.screenshot();
  await page.close();
  return picture;
};

/** 256 colours. Dithering keeps a gradient smooth and leaves flat colours and text alone. */
const compress = (picture: Buffer) =>
  execFileSync("pngquant", ["--speed", "1", "--strip", "-"], { input: picture, maxBuffer: Number.POSITIVE_INFINITY });

if (spawnSync("pngquant", ["--version"]).error)
  stop("pngquant is needed to compress the pictures: `apt install pngquant` or `brew install pngquant`.");
await fetch(address).catch(() => stop(`Nothing answers at ${address}: run \`npm start\` first.`));

const askedModels = process.argv.slice(2);
const browser = await chromium.launch({ executablePath: findChromium(), args: ["--font-render-hinting=none"] });
for (const modelId of askedModels.length > 0 ? askedModels : cvRegistryModelIds) {
  const file = `public${getModelThumbnail(modelId).src}`;
  const picture = compress(await photograph(browser, modelId));
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, picture);
  console.log(`✓ ${file}, ${Math.round(picture.length / 1000)} kB`);
}
await browser.close();
