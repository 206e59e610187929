import { type PlatformSettings, startPlatform } from "@platform/core/server";
import { type Browser, chromium, type Page } from "playwright";
import { preview } from "vite";
import { findChromium } from "../../scripts/findChromium.mjs";
import { testSettings } from "./testSettings";

const { pagePort, platformPort, outDir } = testSettings;

export const applicationUrl = `http://127.0.0.1:${pagePort}`;
export const phone = { width: 390, height: 844 };
export const desk = { width: 1280, height: 800 };

/** The built application, a platform with fresh demo data and a browser; `close` ends all three. */
export const startApplication = async (settings: Partial<PlatformSettings> = {}, browserArguments: string[] = []) => {
  const startFreshPlatform = () => startPlatform({ port: platformPort, dataFile: ":memory:", ...settings });
  const pages = await preview({
    mode: "test",
    preview: { host: "127.0.0.1", port: pagePort, strictPort: true },
    build: { outDir },
  });
  const browser: Browser = await chromium.launch({ executablePath: findChromium(), args: browserArguments });
  const application = {
    platform: await startFreshPlatform(),
    /** A browser of its own: another person, or the same one on another device. */
    openBrowser: async (viewport = desk): Promise<Page> => {
      const context = await browser.newContext({ viewport, locale: "fr-FR" });
      context.setDefaultTimeout(15_000);
      return context.newPage();
    },
    /** The platform comes back after a stop, with demo data as on the first day. */
    restartPlatform: async () => {
      application.platform = await startFreshPlatform();
    },
    close: async () => {
      await browser.close();
      await pages.close();
      await application.platform.close();
    },
  };
  return application;
};
