/**
 * Photographs the first page of a sample in every model, for the model pickers and the public catalogue:
 * `npm start`, then `npx tsx scripts/takeCvModelPictures.ts [filter…]`, where a filter is a part of a picture's path,
 * such as `corail` or `/lettre/`. It needs `pngquant` to compress the pictures.
 */

import { execFileSync, spawnSync } from "node:child_process";
import { mkdirSync, writeFileSync } from "node:fs";
import { dirname } from "node:path";
import { type Browser, chromium } from "playwright";
import { getCataloguePicture, getModelThumbnail } from "../src/documents/model/modelThumbnails";
import { cvRegistryModelIds } from "../src/documents/records/cvModelIds";
import { documentModels } from "../src/documents/records/documentModels";
import { findChromium } from "./findChromium.mjs";
import { localSettings } from "./localSettings";

const address = `http://127.0.0.1:${localSettings.pagePort}`;
const a4WidthPx = 794;

const shots = [
  ...cvRegistryModelIds.flatMap((model) =>
    [getModelThumbnail(model), getCataloguePicture("cv", model)].map((picture) => ({
      ...picture,
      model,
      sample: "long",
    })),
  ),
  ...(["lettre", "demande"] as const).flatMap((type) =>
    documentModels.map(({ model }) => ({
      ...getCataloguePicture(type, model),
      model: `${type}-${model}`,
      sample: "short",
    })),
  ),
];

const stop = (message: string) => {
  console.error(message);
  process.exit(1);
};

const photograph = async (browser: Browser, { model, sample, width, height }: (typeof shots)[number]) => {
  const deviceScaleFactor = width / a4WidthPx;
  const viewport = { width: width / deviceScaleFactor, height: height / deviceScaleFactor };
  const page = await browser.newPage({ viewport, deviceScaleFactor, locale: "fr-FR" });
  await page.goto(`${address}/kit/documents?model=${model}&sample=${sample}`);
  const preview = await page.waitForSelector('[data-document-layout-ready="true"], [data-document-layout-error]');
  const error = await preview.getAttribute("data-document-layout-error");
  if (error) throw new Error(`${model}: ${error}`);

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

const filters = process.argv.slice(2);
const askedShots = shots.filter(({ src }) => filters.length === 0 || filters.some((filter) => src.includes(filter)));
const browser = await chromium.launch({
  executablePath: findChromium(),
  args: ["--font-render-hinting=none", "--disable-lcd-text"],
});
for (const shot of askedShots) {
  const file = `public${shot.src}`;
  const picture = compress(await photograph(browser, shot));
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, picture);
  console.log(`✓ ${file}, ${Math.round(picture.length / 1000)} kB`);
}
await browser.close();
