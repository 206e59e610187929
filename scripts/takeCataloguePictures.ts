/**
 * Photographs the application that runs on this machine, with its demo data, for the pages that present it:
 * `npm start`, then `npx tsx scripts/takeCataloguePictures.ts`; a module’s key behind it takes the pictures of that module
 * alone. The picture of a page that doesn’t open stays as it is.
 */

import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { type Browser, type BrowserContextOptions, chromium, type Page } from "playwright";
import { demoPassword } from "../platform/areas/account/people.demo";
import { findChromium } from "./findChromium.mjs";
import { localBuildSettings, localSettings } from "./localSettings";

const address = `http://127.0.0.1:${localSettings.pagePort}`;
/** A page of the application in the width at which it is shown. */
const desk = { viewport: { width: 1440, height: 900 }, deviceScaleFactor: 0.8 };
const phone = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, isMobile: true, hasTouch: true };

/** The demo workspace that uses a module. */
const cafeModules = ["wifi", "mediatheques", "tasmio", "ocr"];
const espaceWith = (moduleKey: string) => (cafeModules.includes(moduleKey) ? "cafe-reseau" : "epicerie-hanta");

const signIn = async (browser: Browser, device: BrowserContextOptions, email = "hanta@brevantil.test") => {
  const context = await browser.newContext({ ...device, locale: "fr-FR", reducedMotion: "reduce" });
  const page = await context.newPage();
  await page.goto(`${address}/connexion`);
  await page.getByPlaceholder("Veuillez indiquer votre adresse e-mail.").fill(email);
  await page.getByPlaceholder("Saisissez votre mot de passe").fill(demoPassword);
  await page.getByRole("button", { name: "Se connecter", exact: true }).click();
  await page.waitForURL((url) => url.pathname !== "/connexion");
  return page;
};

/** Opens a page of a workspace; false when it isn’t one that a visitor should see. */
const openPage = async (page: Page, espace: string, path: string) => {
  const { protocol, host } = new URL(localBuildSettings.NEXT_PUBLIC_DOMAIN);
  const state = { usr: { applicationOrigin: `${protocol}//${espace}.${host}` } };
  await page.evaluate(({ state, path }) => history.replaceState(state, "", path), { state, path });
  await page.reload({ waitUntil: "networkidle" });
  await page.waitForFunction(
    () =>
      document.querySelector("h1, .asset-empty") && !document.querySelector("[data-loading-bubble], [aria-busy=true]"),
  );
  // Charts draw themselves.
  await page.waitForTimeout(1500);
  const { pathname, search } = new URL(page.url());
  return pathname + search === path && (await page.locator(".not-found-page, .app-error, .asset-empty").count()) === 0;
};

const dataUrl = (picture: Buffer) => `data:image/png;base64,${picture.toString("base64")}`;

/** In a sixth of the room that the screenshot takes. */
const saveWebp = async (page: Page, screenshot: Buffer, file: string) => {
  const picture = await page.evaluate(async (src) => {
    const image = Object.assign(new Image(), { src });
    await image.decode();
    const { width, height } = image;
    const canvas = Object.assign(document.createElement("canvas"), { width, height });
    canvas.getContext("2d")?.drawImage(image, 0, 0);
    return canvas.toDataURL("image/webp", 0.66);
  }, dataUrl(screenshot));
  writeFileSync(file, picture.split(",")[1] ?? "", "base64");
};

const takeModulePictures = async (browser: Browser) => {
  const owner = await signIn(browser, desk);
  // A member who looks for another job.
  const candidate = await signIn(browser, desk, "voahirana@exemple.mg");
  const folder = "public/catalogue/modules";
  const modules: Record<string, { id: string; route: string }[]> = JSON.parse(
    readFileSync(`${folder}/manifest.json`, "utf8"),
  );
  for (const [moduleKey, screens] of Object.entries(modules)) {
    if (onlyModule && moduleKey !== onlyModule) continue;
    mkdirSync(`${folder}/${moduleKey}`, { recursive: true });
    for (const { id, route } of screens) {
      const page = route === "/espace/tasmio/candidatures" ? candidate : owner;
      const isOpen = await openPage(page, espaceWith(moduleKey), route);
      if (isOpen) await saveWebp(page, await page.screenshot(), `${folder}/${moduleKey}/${id}.webp`);
      console.log(`${isOpen ? "✓" : "–"} ${route}`);
    }
  }
};

/** Lays pictures out in the colours of the page’s theme. */
const compose = async (page: Page, size: { width: number; height: number }, content: string, file: string) => {
  await page.setViewportSize(size);
  await page.evaluate((html) => {
    document.body.innerHTML = html;
  }, content);
  await saveWebp(page, await page.screenshot({ scale: "css" }), `public/images/${file}.webp`);
  console.log(`✓ ${file}`);
};

/** The top of the home page: its text stands on the left, in the dark colours of the theme. */
const takeHero = async (browser: Browser) => {
  const page = await signIn(browser, { viewport: { width: 1250, height: 780 } });
  await page.evaluate(() => localStorage.setItem("brevantil-theme", "dark"));
  if (!(await openPage(page, "epicerie-hanta", "/espace/modules-permissions"))) return;
  const screen = dataUrl(await page.screenshot());
  await compose(
    page,
    { width: 1920, height: 1080 },
    `<img src="${screen}" style="position: fixed; top: 150px; left: 1090px; max-width: none;
      border: 2px solid var(--line); border-radius: 16px">`,
    "brevantil-hero",
  );
};

const takePortrait = async (browser: Browser) => {
  const page = await signIn(browser, phone);
  if (!(await openPage(page, "epicerie-hanta", "/espace"))) return;
  const screen = dataUrl(await page.screenshot());
  await compose(
    page,
    { width: 1122, height: 1402 },
    `<div style="position: fixed; inset: 0; display: grid; place-items: center; background: var(--accent)">
      <img src="${screen}" style="height: 1240px; border: 14px solid var(--ink); border-radius: 56px"></div>`,
    "brevantil-portrait",
  );
};

const onlyModule = process.argv[2];
const browser = await chromium.launch({ executablePath: findChromium() });
await takeModulePictures(browser);
if (!onlyModule) {
  await takeHero(browser);
  await takePortrait(browser);
}
await browser.close();
